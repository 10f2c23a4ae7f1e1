/*
 * Turns live matches into the JSON texts that `LiveEvents` sends: the whole offer, the changes
 * since a stamp, or the changes of one step. Headers are built for one language, so each text
 * suits only the clients of that language. Clients must accept headers both as an object by match
 * code and as a list, since removed matches and single steps use lists.
 */
import type { Changes, LiveOffer } from './live-offer.ts';
import type { LiveMatch } from './live-match.ts';
import { headerRecord } from './live-records.ts';

const MATCHES_IN_A_MESSAGE = 12;

/** Splits the live offer into messages: first everything that lists need, then the remaining odds. */
export function* initMessages(live: LiveOffer, language: string): Generator<string> {
  const matches = live.all();
  // With 30 matches, the first message has all 30 headers and results but only the bets of 12; two
  // more bring the bets of 12 and 6. Without matches, one empty message is still sent.
  const [first = [], ...others] = chunks(matches);
  yield JSON.stringify({
    liveHeaders: headersOf(matches, language),
    liveBets: betsOf(first),
    liveResults: resultsOf(matches),
  });
  for (const some of others) yield JSON.stringify({ liveBets: betsOf(some) });
}

/** Changes since a time, for clients with the offer of that time. A header without names removes its match. */
export function catchUpMessages(live: LiveOffer, language: string, since: number): readonly string[] {
  const isNewer = ({ lct }: { readonly lct: number }) => lct > since;
  const matches = live
    .all()
    .filter(
      ({ state, result, bets, closed }) =>
        isNewer(state) || isNewer(result) || closed.some(isNewer) || [...bets.values()].some(isNewer),
    );
  // The current stamp makes these headers newer than the ones the client holds.
  const removed = live.removedAfter(since).map((code) => ({ mc: code, lct: live.stamp() }));
  return [
    ...(removed.length ? [JSON.stringify({ liveHeaders: removed })] : []),
    ...chunks(matches).map((some) =>
      JSON.stringify({
        liveHeaders: headersOf(some, language),
        liveBets: [...some.flatMap(({ closed }) => closed.filter(isNewer)), ...betsOf(some)],
        liveResults: resultsOf(some),
      }),
    ),
  ];
}

export function changeMessage({ headers, results, bets }: Changes, language: string): string | null {
  // Null tells the caller to send nothing. Below, an empty list spreads the number 0, which adds
  // no key.
  if (!headers.length && !results.length && !bets.length) return null;
  return JSON.stringify({
    ...(headers.length && { liveHeaders: headers.map((match) => headerRecord(match, language)) }),
    ...(bets.length && { liveBets: bets }),
    ...(results.length && { liveResults: results.map(({ result }) => result) }),
  });
}

const headersOf = (matches: readonly LiveMatch[], language: string) =>
  Object.fromEntries(matches.map((live) => [live.match.code, headerRecord(live, language)]));
const resultsOf = (matches: readonly LiveMatch[]) =>
  Object.fromEntries(matches.map(({ match, result }) => [match.code, result]));
const betsOf = (matches: readonly LiveMatch[]) => matches.flatMap(({ bets }) => [...bets.values()]);

function chunks(matches: readonly LiveMatch[]): readonly (readonly LiveMatch[])[] {
  return Array.from({ length: Math.ceil(matches.length / MATCHES_IN_A_MESSAGE) }, (_, i) =>
    matches.slice(i * MATCHES_IN_A_MESSAGE, (i + 1) * MATCHES_IN_A_MESSAGE),
  );
}
