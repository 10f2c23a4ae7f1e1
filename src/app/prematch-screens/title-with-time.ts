import type { OfferFilter } from '../core/offer/filter-parameters';

/** A phone chooses the time on another page: the title tells why matches may be missing here. */
export function titleWithTime(title: string, { type, child }: OfferFilter): string {
  if (type === 'all') return title;
  return `${title} · ${child}${type === 'hour' ? 'h' : ''}`;
}
