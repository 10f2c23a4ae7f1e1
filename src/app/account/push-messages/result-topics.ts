import { dayOf } from '../../core/texts/day-of';
import type { ITicket, ITicketMatch } from '../../tickets/played/played-ticket';

/** The results of a match as push messages tell them: the score, or one special score of it. */
export interface ResultTopic {
  /** "book,round,match", and the kind of a special score. */
  readonly token: string;
  /** When the match kicks off. */
  readonly day: string;
}

export type TokensByDay = ReadonlyMap<string, ReadonlySet<string>>;

/** The result at full time has a topic of its own, which stands in for the score of a football match. */
const FULL_TIME = 'FT';

export function matchesOf({ ticketStatusSystem }: ITicket): readonly ITicketMatch[] {
  return ticketStatusSystem?.flatMap(({ ticketStatusMatch }) => ticketStatusMatch ?? []) ?? [];
}

export function isLive({ matchResults }: ITicketMatch): boolean {
  return matchResults?.status === 'LIVE';
}

export function hasResultsToCome(match: ITicketMatch): boolean {
  return match.status === 0 || isLive(match);
}

export function scoreTopic({ bookCode, round }: ITicket, { code, kickOffTime }: ITicketMatch): ResultTopic {
  return { token: [bookCode, round, code].join(','), day: dayOf(kickOffTime ?? 0) };
}

/** One for each kind of special score that the tips on the match are about. */
export function specialTopics(ticket: ITicket, match: ITicketMatch): readonly ResultTopic[] {
  const { token, day } = scoreTopic(ticket, match);
  return [...scoreTypesOf(match)].map((type) => ({ token: `${token},${type}`, day }));
}

export function isScoreToldAtFullTime(ticket: ITicket, match: ITicketMatch, followed: TokensByDay): boolean {
  const { token, day } = scoreTopic(ticket, match);
  const isFollowed = () => !!followed.get(day)?.has(`${token},${FULL_TIME}`);
  return match.sport === 'S' && (scoreTypesOf(match).has(FULL_TIME) || isFollowed());
}

/** The name under which the push service knows the topic. */
export function topicName(token: string): string {
  const parts = token.split(',');
  return (parts.length > 3 ? 'result_sc_' : 'result_') + parts.join('_');
}

export function writeTokens(tokens: TokensByDay): string {
  return [...tokens].map(([day, ofDay]) => `#${[day, ...ofDay].join(';')}`).join('');
}

export function readTokens(text: string): Map<string, ReadonlySet<string>> {
  const days = text.split('#').slice(1);
  return new Map(
    days.flatMap((part) => {
      const [day = '', ...tokens] = part.split(';');
      const ofDay = new Set(tokens.filter(Boolean));
      return ofDay.size ? [[day, ofDay] as const] : [];
    }),
  );
}

function scoreTypesOf({ ticketStatusTipType }: ITicketMatch): ReadonlySet<string> {
  return new Set(
    ticketStatusTipType?.flatMap(({ scoreTypes }) => scoreTypes?.split(',').filter(Boolean) ?? []),
  );
}
