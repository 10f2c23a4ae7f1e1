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

/** Puts each new text at the first place of the old one, looked up after the one before it. */
function replaceAt(text: string, changes: readonly (readonly [string, string])[]): string {
  let written = '';
  let rest = text;
  for (const [old, replacement] of changes) {
    const at = rest.indexOf(old);
    if (at < 0) continue;
    written += rest.slice(0, at) + replacement;
    rest = rest.slice(at + old.length);
  }
  return written + rest;
}
