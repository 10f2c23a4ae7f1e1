/** Returns pseudo-random numbers from 0 up to (not including) 1. The same seed always gives the same sequence. */
export type Random = () => number;

/** The offer is generated from this seed and the calendar, so a restarted platform shows the same matches. */
const SEED = 'korvan';

export function seededRandom(...seedParts: readonly (string | number)[]): Random {
  let state = hash(`${SEED}/${seedParts.join('/')}`);
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4_294_967_296;
  };
}

export function pick<T>(list: readonly T[], dice: Random): T {
  return list[Math.floor(dice() * list.length)]!;
}

/** Picks an entry with a probability in proportion to its weight. */
export function pickWeighted<T>(list: readonly T[], weightOf: (entry: T) => number, dice: Random): T {
  let roll = dice() * list.reduce((all, entry) => all + weightOf(entry), 0);
  for (const entry of list) {
    roll -= weightOf(entry);
    if (roll < 0) return entry;
  }
  return list.at(-1)!;
}

export function shuffled<T>(list: readonly T[], dice: Random): T[] {
  const result = [...list];
  for (let i = result.length - 1; i > 0; i--) {
    const j = Math.floor(dice() * (i + 1));
    [result[i], result[j]] = [result[j]!, result[i]!];
  }
  return result;
}

/** Slow wave between -1 and 1, different for every seed. Used for odds that move with the bettors' opinion. */
export function wave(seed: number, time: number, period: number): number {
  const angle = (2 * Math.PI * time) / period;
  return 0.6 * Math.sin(angle + seed) + 0.4 * Math.sin(2.7 * angle + 1.7 * seed);
}

function hash(text: string): number {
  let value = 0x811c9dc5;
  for (let i = 0; i < text.length; i++) value = Math.imul(value ^ text.charCodeAt(i), 0x01000193);
  return value;
}
