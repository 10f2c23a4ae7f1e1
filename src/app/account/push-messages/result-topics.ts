import { dayOf } from '../../core/texts/day-of';
import type { ITicket, ITicketMatch } from '../../tickets/played/played-ticket';

/** Push topic for the results of a match: for the score, or for one special score, e.g. corners. */
export interface ResultTopic {
  /** "book,round,match", followed by the type if it is a special score. */
  readonly token: string;
  /** Day of the kick-off. */
  readonly day: string;
}

export type TokensByDay = ReadonlyMap<string, ReadonlySet<string>>;

/** The full-time result has its own topic. For football matches, it replaces the topic of the score. */
const FULL_TIME = 'FT';

export function matchesOf({ ticketStatusSystem }: ITicket): readonly ITicketMatch[] {
  return ticketStatusSystem?.flatMap(({ ticketStatusMatch }) => ticketStatusMatch ?? []) ?? [];
}

export function isLive({ matchResults }: ITicketMatch): boolean {
  return matchResults?.status === 'LIVE';
}

export function hasPendingResults(match: ITicketMatch): boolean {
  return match.status === 0 || isLive(match);
}

export function scoreTopic({ bookCode, round }: ITicket, { code, kickOffTime }: ITicketMatch): ResultTopic {
  return { token: [bookCode, round, code].join(','), day: dayOf(kickOffTime ?? 0) };
}

/** Returns one topic for each type of special score that the tips on the match need. */
export function specialTopics(ticket: ITicket, match: ITicketMatch): readonly ResultTopic[] {
  const { token, day } = scoreTopic(ticket, match);
  return [...scoreTypesOf(match)].map((type) => ({ token: `${token},${type}`, day }));
}

export function allTopics(ticket: ITicket, match: ITicketMatch): readonly ResultTopic[] {
  return [...specialTopics(ticket, match), scoreTopic(ticket, match)];
}

export function isCoveredByFullTimeTopic(
  ticket: ITicket,
  match: ITicketMatch,
  subscribed: TokensByDay,
): boolean {
  const { token, day } = scoreTopic(ticket, match);
  const isSubscribed = () => !!subscribed.get(day)?.has(`${token},${FULL_TIME}`);
  return match.sport === 'S' && (scoreTypesOf(match).has(FULL_TIME) || isSubscribed());
}

/** Returns the name of the topic at the push service. */
export function topicName(token: string): string {
  const parts = token.split(',');
  return (parts.length > 3 ? 'result_sc_' : 'result_') + parts.join('_');
}

export function serializeTokens(tokens: TokensByDay): string {
  return [...tokens].map(([day, ofDay]) => `#${[day, ...ofDay].join(';')}`).join('');
}

export function parseTokens(text: string): TokensByDay {
  const days = new Map<string, ReadonlySet<string>>();
  for (const part of text.split('#').slice(1)) {
    const [day = '', ...tokens] = part.split(';');
    if (tokens.some(Boolean)) days.set(day, new Set(tokens.filter(Boolean)));
  }
  return days;
}

function scoreTypesOf({ ticketStatusTipType }: ITicketMatch): ReadonlySet<string> {
  return new Set(
    ticketStatusTipType?.flatMap(({ scoreTypes }) => scoreTypes?.split(',').filter(Boolean) ?? []),
  );
}
