import { nameIn, namesOf } from '../texts/names.ts';
import type { Fixture } from './fixture.ts';

const ONE_IN = 17;
const NOTES = [
  namesOf('Igra se na neutralnom terenu', 'Played on neutral ground', 'Се игра на неутрален терен'),
  namesOf('Igra se bez gledalaca', 'Played without spectators', 'Се игра без гледачи'),
  namesOf('Domaćini bez kapitena', 'The home side is without its captain', 'Домаќините се без капитенот'),
];

/** Returns a note on the match, which one in 17 has. */
export function noteOn({ id }: Fixture, language: string): string | undefined {
  return id % ONE_IN === 0 ? nameIn(NOTES[id % NOTES.length]!, language) : undefined;
}
