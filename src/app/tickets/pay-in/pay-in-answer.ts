import type { ITicket } from '../played/played-ticket';
import type { MatchMessage } from '../slip/ticket-match';

/** What the platform says of a ticket that was paid in. */
export interface PayinResponse {
  /** "ACCEPTED", "AUTHORIZATION_REQUIRED", or anything else for a refusal; in any case of letters. */
  readonly payInResponse: string;
  /** In the user's language; of an express ticket, its code followed by "#". */
  readonly message?: string | null;
  readonly messageCode?: number | null;
  readonly messageParams?: readonly (string | null)[] | null;
  /** Refusals of single matches, by match code. */
  readonly transactionErrorMessages?: Readonly<Record<string, readonly MatchMessage[]>> | null;
  readonly expressTicket?: boolean | null;
  readonly ticket?: ITicket | null;
}

export const Refusal = { NO_MONEY: 10355, STAKE: 1019 } as const;

/** Their second parameter is the code of a match. */
const ABOUT_A_MATCH: readonly unknown[] = [10332, 10336, 10337, 10493];

interface RefusalWords {
  /** Both teams, or null for a match that is not on the slip. */
  readonly teamsOf: (matchCode: number) => string | null;
  readonly money: (amount: string) => string;
  readonly currency: string | null;
}

/** The platform's message with names and amounts as the user knows them. */
export function refusalText(
  { message, messageCode, messageParams }: PayinResponse,
  words: RefusalWords,
): string {
  const text = message ?? '';
  const [first, second] = messageParams ?? [];
  if (ABOUT_A_MATCH.includes(messageCode) && second) {
    return replaceAt(text, [[second, words.teamsOf(Number(second)) ?? second]]);
  }
  if (messageCode === Refusal.STAKE && first && second) {
    const inCurrency = words.currency ? `${second} ${words.currency}` : second;
    return replaceAt(text, [
      [first, words.money(first)],
      [second, inCurrency],
    ]);
  }
  return text;
}

/** Puts each new text at the first place of the old one. No two of them share a letter: "50" is not in "500". */
function replaceAt(text: string, changes: readonly (readonly [string, string])[]): string {
  const places: { readonly start: number; readonly end: number; readonly replacement: string }[] = [];
  for (const [old, replacement] of changes) {
    const isTaken = (at: number) => places.some(({ start, end }) => at < end && start < at + old.length);
    let start = text.indexOf(old);
    while (start >= 0 && isTaken(start)) start = text.indexOf(old, start + 1);
    if (start >= 0) places.push({ start, end: start + old.length, replacement });
  }
  places.sort((one, other) => other.start - one.start);
  return places.reduce(
    (written, { start, end, replacement }) => written.slice(0, start) + replacement + written.slice(end),
    text,
  );
}
