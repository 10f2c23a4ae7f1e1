import { dayOf } from '../../core/texts/day-of';
import type { Gift } from './gift';

/** The days on which promotional gifts were announced on this device, by the codes of the gifts. */
export type AnnouncedPromos = ReadonlyMap<string, string>;

const DAY = 86400000;

/** "#code;day" for each, in the order in which they were announced. */
export function writePromos(promos: AnnouncedPromos): string {
  return [...promos].map(([code, day]) => `#${code};${day}`).join('');
}

/** Forgets what was announced so many days ago. */
export function readPromos(text: string, daysKept: number, now: number): AnnouncedPromos {
  const lastForgotten = dayOf(now - daysKept * DAY);
  const entries = text.split('#').slice(1);
  const pairs = entries.map((entry) => entry.split(';') as [string, string | undefined]);
  return new Map(pairs.filter((pair): pair is [string, string] => (pair[1] ?? '') > lastForgotten));
}

/** The promotional gifts that have not been announced yet, one for each code. */
export function newPromos(promos: AnnouncedPromos, gifts: readonly Gift[]): Gift[] {
  const fresh = new Map<string, Gift>();
  for (const gift of gifts) {
    const code = gift.giftCode ?? '';
    if (gift.promoUrl && !promos.has(code) && !fresh.has(code)) fresh.set(code, gift);
  }
  return [...fresh.values()];
}
