import type { ITicket } from '../played/played-ticket';
import type { MatchMessage } from '../slip/ticket-match';

export interface PayinResponse {
  /** "ACCEPTED", "AUTHORIZATION_REQUIRED", or anything else for a refusal. Can be in upper or lower case. */
  readonly payInResponse: string;
  /** In the user's language. For an express ticket: its code, followed by "#". */
  readonly message?: string | null;
  readonly messageCode?: number | null;
  readonly messageParams?: readonly (string | null)[] | null;
  /** Refusals of single matches, by match code. */
  readonly transactionErrorMessages?: Readonly<Record<string, readonly MatchMessage[]>> | null;
  readonly expressTicket?: boolean | null;
  readonly ticket?: ITicket | null;
}

export const Refusal = { NO_MONEY: 10355, STAKE: 1019 } as const;

/** Message codes whose second parameter is the code of a match. */
const MATCH_MESSAGE_CODES: readonly unknown[] = [10332, 10336, 10337, 10493];

interface MessageFormatting {
  /** Returns the names of both teams, or `null` if the match is not on the slip. */
  readonly teamsOf: (matchCode: number) => string | null;
  readonly money: (amount: string) => string;
  readonly currency: string | null;
}

/** Returns the platform's message with team names instead of match codes, and with formatted amounts. */
export function refusalText(
  { message, messageCode, messageParams }: PayinResponse,
  formatting: MessageFormatting,
): string {
  const text = message ?? '';
  const [first, second] = messageParams ?? [];
  if (MATCH_MESSAGE_CODES.includes(messageCode) && second) {
    return replaceFirstOccurrences(text, [[second, formatting.teamsOf(Number(second)) ?? second]]);
  }
  if (messageCode === Refusal.STAKE && first && second) {
    const inCurrency = formatting.currency ? `${second} ${formatting.currency}` : second;
    return replaceFirstOccurrences(text, [
      [first, formatting.money(first)],
      [second, inCurrency],
    ]);
  }
  return text;
}

type Replacement = readonly [old: string, replacement: string];

/**
 * Replaces the first occurrence of each old text, from left to right. Of two at the same position, the longer one
 * is replaced, so that "50" is not found in "500".
 */
function replaceFirstOccurrences(text: string, replacements: readonly Replacement[]): string {
  const startOf = ([old]: Replacement) => text.indexOf(old);
  const [next] = replacements
    .filter((one) => startOf(one) >= 0)
    .sort((one, other) => startOf(one) - startOf(other) || other[0].length - one[0].length);
  if (!next) return text;
  const [old, replacement] = next;
  const start = startOf(next);
  const rest = text.slice(start + old.length);
  const others = replacements.filter((one) => one !== next);
  return text.slice(0, start) + replacement + replaceFirstOccurrences(rest, others);
}
