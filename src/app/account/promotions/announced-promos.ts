import { dayOf } from '../../core/texts/day-of';
import type { Gift } from './gift';

/** The days on which promotional gifts were announced on this device, by gift code. */
export type AnnouncedPromos = ReadonlyMap<string, string>;

const DAY = 86400000;

/** Returns "#code;day" for each gift, in the order in which they were announced. */
export function serializePromos(promos: AnnouncedPromos): string {
  return [...promos].map(([code, day]) => `#${code};${day}`).join('');
}

/** Parses the stored text. Gifts that were announced `daysKept` days ago or earlier are left out. */
export function parsePromos(text: string, daysKept: number, now: number): AnnouncedPromos {
  const lastForgotten = dayOf(now - daysKept * DAY);
  const entries = text.split('#').slice(1);
  const pairs = entries.map((entry) => entry.split(';') as [string, string | undefined]);
  return new Map(pairs.filter((pair): pair is [string, string] => (pair[1] ?? '') > lastForgotten));
}

/** Returns the promotional gifts that haven't been announced yet, one per code. */
export function newPromos(promos: AnnouncedPromos, gifts: readonly Gift[]): Gift[] {
  const fresh = new Map<string, Gift>();
  for (const gift of gifts) {
    const code = gift.giftCode ?? '';
    if (gift.promoUrl && !promos.has(code) && !fresh.has(code)) fresh.set(code, gift);
  }
  return [...fresh.values()];
}
