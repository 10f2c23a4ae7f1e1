import type { ApplicationType } from '../../core/settings/view-type';

/** An absent one is written "null". */
export type Values = Readonly<Record<string, string | number | boolean | null | undefined>>;

/**
 * A configured address with its places, "$name$" or "${name}", filled: each once and as the value stands. What
 * has no value here stays.
 */
export function fillAddress(template: string | null | undefined, values: Values): string {
  const left = new Map(Object.entries(values));
  return (template ?? '').replace(/\$(?:(\w+)\$|\{(\w+)\})/g, (place, plain?: string, braced?: string) => {
    const name = (plain ?? braced)!;
    if (!left.has(name)) return place;
    const value = left.get(name);
    left.delete(name);
    return String(value ?? null);
  });
}

/** Without it, what follows it would lead into the client itself. */
export function siteFrom(setting: string | null | undefined): string {
  if (!setting) throw new Error('No address is set for this game');
  return setting;
}

/** The address with these keys behind it, in their order and as they stand. */
export function withKeys(address: string | null | undefined, values: Values): string {
  const site = siteFrom(address);
  const keys = Object.entries(values).map(([key, value]) => `${key}=${value ?? null}`);
  return `${site}${site.includes('?') ? '&' : '?'}${keys.join('&')}`;
}

/** Most providers know two kinds of device. */
export const deviceOf = (application: ApplicationType | null) =>
  application === 'MOBILE' ? 'mobile' : 'desktop';
