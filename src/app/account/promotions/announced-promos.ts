import { dayOf } from '../../core/texts/day-of';

/** The days on which promotional gifts were announced on this device, by gift code. */
export type AnnouncedPromos = Map<string, string>;

const DAY = 86400000;

/** Returns "#code;day" for each gift, in the order in which they were announced. */
export function serializePromos(promos: AnnouncedPromos): string {
  return [...promos].map(([code, day]) => `#${code};${day}`).join('');
}

/** Parses the stored text. Gifts that were announced `daysKept` days ago or earlier are left out. */
export function parsePromos(text: string, daysKept: number, now: number): AnnouncedPromos {
  const lastForgotten = dayOf(now - daysKept * DAY);
  const promos: AnnouncedPromos = new Map();
  for (const entry of text.split('#').slice(1)) {
    const [code = '', day = ''] = entry.split(';');
    if (day > lastForgotten) promos.set(code, day);
  }
  return promos;
}
