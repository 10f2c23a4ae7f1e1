import type { ApplicationType } from '../../core/settings/view-type';

/** Values by name. Missing ones are written as "null". */
export type Values = Readonly<Record<string, string | number | boolean | null | undefined>>;

/**
 * Fills the placeholders of a configured address, "$name$" or "${name}". Each value is inserted only once,
 * without encoding. Placeholders without a value stay as they are.
 */
export function fillAddress(template: string | null | undefined, values: Values): string {
  const left = new Map(Object.entries(values));
  return (template ?? '').replace(
    /\$(?:(\w+)\$|\{(\w+)\})/g,
    (placeholder, plain?: string, braced?: string) => {
      const name = (plain ?? braced)!;
      if (!left.has(name)) return placeholder;
      const value = left.get(name);
      left.delete(name);
      return String(value ?? null);
    },
  );
}

/** Returns the address, or throws if it isn't set. Parameters without a site would open a page of this client. */
export function requireAddress(setting: string | null | undefined): string {
  if (!setting) throw new Error('No address is set for this game');
  return setting;
}

/** Appends the values as query parameters, in the given order and without encoding. */
export function withQuery(address: string | null | undefined, values: Values): string {
  const site = requireAddress(address);
  const keys = Object.entries(values).map(([key, value]) => `${key}=${value ?? null}`);
  return `${site}${site.includes('?') ? '&' : '?'}${keys.join('&')}`;
}

/** Most providers distinguish only these two kinds of device. */
export const deviceOf = (application: ApplicationType | null) =>
  application === 'MOBILE' ? 'mobile' : 'desktop';
