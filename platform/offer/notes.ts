/*
 * Picks a match's note from its id alone, so it stays the same between requests.
 */
import { translate, localizedText } from '../texts/localized-text.ts';
import type { Fixture } from './fixture.ts';

const NOTED_EVERY = 17;
const NOTES = [
  localizedText('Igra se na neutralnom terenu', 'Played on neutral ground', 'Се игра на неутрален терен'),
  localizedText('Igra se bez gledalaca', 'Played without spectators', 'Се игра без гледачи'),
  localizedText(
    'Domaćini bez kapitena',
    'The home side is without its captain',
    'Домаќините се без капитенот',
  ),
];

/** Returns a note on the match, which one in 17 has. */
export function noteOn({ id }: Fixture, language: string): string | undefined {
  // 17 isn't divisible by 3, so all notes occur: id 17 gets index 2, 34 gets 1 and 51 gets 0.
  return id % NOTED_EVERY === 0 ? translate(NOTES[id % NOTES.length]!, language) : undefined;
}
