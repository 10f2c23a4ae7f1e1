import type { OfferFilter } from '../core/offer/filter-parameters';

/**
 * Adds the time filter to the title. On a phone it is set on another page, so the title tells why matches may be
 * missing.
 */
export function titleWithTime(title: string, { type, child }: OfferFilter): string {
  if (type === 'all') return title;
  return `${title} · ${child}${type === 'hour' ? 'h' : ''}`;
}
