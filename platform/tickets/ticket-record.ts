/*
 * Turns tickets into the records that clients display. `rowOf` gives the short row for lists, and
 * `recordOf` extends that row with odds, wins, taxes, cash-out data and the matches of each
 * system. `authorisationRecord` calls `recordOf` twice, to set the played ticket beside the
 * accepted one. Below them, `matchRecord` reads the live board of a match, and `tipRecord` fills
 * the captions of its tips. Amounts are calculated anew by `winsOf` from the given terms, so one
 * ticket can be shown with different terms.
 */
import { roundToCents } from '../accounts/amounts.ts';
import { matchHeader, roundOf } from '../offer/match-record.ts';
import { betCodeOf } from '../offer/markets/catalogue.ts';
import { fillCaption } from '../offer/markets/caption.ts';
import { NO_LINE, captionOf, specialValueTypesOf } from '../offer/markets/market.ts';
import { type Board, END, NOT_STARTED } from '../offer/play/board.ts';
import { scoreOf } from '../offer/play/course.ts';
import { SPORT_RULES } from '../offer/play/sport-rules.ts';
import type { Platform } from '../platform.ts';
import { type LocalizedText, translate, localizedText } from '../texts/localized-text.ts';
import { combine } from './combinations.ts';
import {
  type Terms,
  type Ticket,
  type TicketMatch,
  type TicketState,
  type TicketSystem,
  type TicketTip,
  matchesOf,
  tipsOf,
} from './ticket.ts';
import { valueOf } from './tickets.ts';
import { winsOf } from './wins.ts';

/** Status codes for clients: 0 open, 1 lost, 4 won and paid out, 6 refused. */
const PRESENTED: Readonly<Record<TicketState, 0 | 1 | 4 | 6>> = {
  unpaid: 0,
  waiting: 0,
  proposed: 0,
  open: 0,
  lost: 1,
  won: 4,
  'cashed-out': 4,
  refused: 6,
};
/** Results for clients. All other tickets are undecided, which is 0. */
const TICKET_RESULTS: Partial<Record<TicketState, 1 | -1>> = { won: 1, 'cashed-out': 1, lost: -1 };
/** Names of the states of a match, by status code. */
const MATCH_STATES = [NOT_STARTED, 'LIVE', 'FINISHED'] as const;
const ALL = localizedText(
  'Svi parovi moraju da prođu',
  'All picks must win',
  'Сите парови мора да поминат',
  'Svi parovi moraju proći',
);
const SYSTEM = localizedText('Sistem', 'System', 'Систем');

type Parts = Pick<Platform, 'live' | 'tickets' | 'cashOuts'>;

/** Row in the list of played tickets. */
export function rowOf(ticket: Ticket, { tickets }: Pick<Parts, 'tickets'>) {
  const { uuid, code, playedAt, state, terms, win } = ticket;
  // A single live tip is enough to make the whole ticket a live one.
  const isLive = tipsOf(terms).some((tip) => tip.isLive);
  // The two status fields differ on purpose of use: `ticketStatus` is 0 only for open tickets and
  // 2 for refused ones, while `pTicketStatusSort` follows `PRESENTED` unless the ticket has its
  // own `presentedAs`.
  return {
    uuid,
    code,
    creationDate: playedAt,
    ticketType: isLive ? 'JBET' : 'VUDO',
    freeBet: ticket.paidFrom === 'freebet',
    betBuilder: !!ticket.isBetBuilder,
    ticketStatus: state === 'refused' ? 2 : Number(state !== 'open'),
    pTicketStatusSort: ticket.presentedAs ?? PRESENTED[state],
    payIn: terms.stake,
    win,
    possibleWin: state === 'lost' ? 0 : winsOf(terms, tickets.rulesFor(ticket)).maxWin,
    prepayment: state === 'cashed-out',
  };
}

/** Whole ticket with the given terms. `removed` are matches that the operator has removed. */
export function recordOf(
  ticket: Ticket,
  parts: Parts,
  language: string,
  terms: Terms = ticket.terms,
  removed: readonly TicketMatch[] = [],
) {
  const { live, tickets, cashOuts } = parts;
  const rules = tickets.rulesFor(ticket);
  const possible = winsOf(terms, rules);
  // Actual results count only once the ticket is won. Until then `settled` is `null`, so `bonus`
  // stays 0, and so does `hitOdd` unless the ticket was cashed out.
  const settled = ticket.state === 'won' ? winsOf(terms, rules, valueOf) : null;
  const isLost = ticket.state === 'lost';
  const offer = cashOuts.offerFor(ticket);
  const matchIn = (match: TicketMatch) => matchRecord(match, parts, language);
  // The row is built from a copy of the ticket with the given terms. Without that copy, stake and
  // possible win would come from the ticket's own terms and contradict the systems listed below.
  // Removed matches are added to the first system only, so that they don't appear again in each
  // further system.
  return {
    ...rowOf({ ...ticket, terms }, parts),
    // Open tickets belong to the current round, others to the round in which they were played.
    round: roundOf(ticket.state === 'open' ? live.now() : ticket.playedAt),
    bookCode: 1,
    status: TICKET_RESULTS[ticket.state] ?? 0,
    ticketSubtype: isSystem(terms) ? 'SYSTEM' : null,
    numOfCombinations: possible.combinations,
    minTotalOdd: roundToCents(possible.minOdd),
    maxTotalOdd: roundToCents(possible.maxOdd),
    hitOdd: roundToCents(settled?.maxOdd ?? (ticket.state === 'cashed-out' ? possible.maxOdd : 0)),
    minTotalWin: possible.minWin,
    maxTotalWin: possible.maxWin,
    minTotalBonus: possible.bonus,
    maxTotalBonus: possible.bonus,
    bonus: settled?.bonus ?? 0,
    bonusToFreebet: 0,
    // Clients show the tax unless it is `null`.
    maxTotalWinTax: (!isLost && possible.maxTax) || null,
    minTotalWinTax: (!isLost && possible.minTax) || null,
    payoutTax: ticket.tax,
    winTax: ticket.tax,
    prepaymentAllowed: !!offer,
    proposedCashout: offer?.amount ?? null,
    prepaymentToken: offer?.token ?? null,
    ticketStatusSystem: terms.systems.map((system, i) => ({
      caption: systemCaption(system, language),
      hits: system.hits,
      ticketStatusMatch: [
        ...onePerMatch(system.matches).map(matchIn),
        ...(i ? [] : removed.map((match) => ({ ...matchIn(match), deleted: true }))),
      ],
    })),
  };
}

/** The ticket as the user played it, and as the operator accepts it. */
export function authorisationRecord(ticket: Ticket, parts: Parts, language: string) {
  // `proposal` and `until` are taken out because the rest is spread into the record as it is. A
  // ticket without authorisation falls back to its own terms and a due date of `null`.
  const { proposal, until, ...authorisation } = ticket.authorisation ?? {};
  const changed = proposal ?? ticket.terms;
  const kept = new Set(matchesOf(changed).map(({ match }) => match.id));
  // Compares by match id: if matches 1, 2 and 3 were played and the proposal has 1 and 3, match 2
  // is shown as deleted. A match counts as removed only when none of its entries is left.
  const removed = matchesOf(ticket.played).filter(({ match }) => !kept.has(match.id));
  return [
    recordOf(ticket, parts, language, ticket.played),
    {
      ...recordOf(ticket, parts, language, changed, removed),
      ...authorisation,
      authorizationChangeValidDueDate: until ?? null,
    },
  ];
}

/** In bet builder tickets, each tip is a separate match. Clients show one match with several tips. */
function onePerMatch(matches: readonly TicketMatch[]): readonly TicketMatch[] {
  // Groups by the match object itself and keeps the order of first appearance. Three entries for
  // one match with a tip each become one entry with three tips.
  const byMatch = Map.groupBy(matches, ({ match }) => match);
  return Array.from(byMatch, ([match, same]) => ({ match, tips: same.flatMap(({ tips }) => tips) }));
}

/**
 * Fixed means that all matches have to win: hits of 3 with three matches. Hits of 2, or of 2 and
 * 3, make it a system.
 */
const isFixed = ({ hits, matches }: TicketSystem) => hits.length === 1 && hits[0] === matches.length;
const isSystem = ({ systems }: Terms) => !systems.every(isFixed);

function systemCaption(system: TicketSystem, language: string): string {
  const textOf = (names: LocalizedText) => translate(names, language);
  // A single match needs no caption, as there is nothing to combine.
  if (isFixed(system)) return system.matches.length > 1 ? textOf(ALL) : '';
  // Two hits out of three matches with one tip each are shown as "System 2/3 (3)".
  const { count } = combine([system], () => 1);
  return `${textOf(SYSTEM)} ${system.hits.join(', ')}/${system.matches.length} (${count})`;
}

function matchRecord({ match, tips }: TicketMatch, { live }: Parts, language: string) {
  const { matchCode, matchInfo: _, ...head } = matchHeader(match, language);
  const board = live.boardOf(match);
  const isOver = board.phase === END;
  const hasBegun = board.phase !== NOT_STARTED;
  // Also the index into `MATCH_STATES`. The end has to be tested first, because a finished match
  // has begun as well.
  const status = isOver ? 2 : Number(hasBegun);
  const pair = ([h, a]: readonly [number, number]) => ({ h, a });
  const score = scoreOf(match.sport, board);
  // Before the start the current score is `null` and not 0:0, so clients can tell the two apart.
  // The half-time score appears once `part` is above 0 or the match is over, with 0:0 if the board
  // has no first part.
  return {
    ...head,
    code: matchCode,
    status,
    results: isOver ? resultText(match.sport, board) : null,
    matchResults: {
      status: MATCH_STATES[status],
      phase: board.phase,
      currentScore: hasBegun ? pair(score) : null,
      halfTime: board.part > 0 || isOver ? pair(board.parts[0] ?? [0, 0]) : null,
      rResult: { scoreList: [] },
    },
    ticketStatusTipType: tips.map((tip) => tipRecord(match, tip, language)),
  };
}

/** Score with the sets or the first part in parentheses: "2:1 (1:0)". */
function resultText(sport: string, board: Board): string {
  const text = (score: readonly number[]) => score.join(':');
  // In sports with sets all parts are listed, as in "2:1 (6:4, 3:6, 6:2)"; otherwise just the
  // first. A board with a single part gets no parentheses, since they would add nothing.
  const parts = SPORT_RULES[sport]!.kind === 'sets' ? board.parts : board.parts.slice(0, 1);
  const whole = text(scoreOf(sport, board));
  return board.parts.length > 1 ? `${whole} (${parts.map(text).join(', ')})` : whole;
}

function tipRecord(match: TicketMatch['match'], tip: TicketTip, language: string) {
  const { market, tipIndex, specialValue, isLive, odd, result, betPickGroupId } = tip;
  const marketTip = market.tips[tipIndex]!;
  // Specifiers of the tip take precedence over those of its market.
  const { code, displaySpecifiers = market.special?.display } = marketTip;
  const { home, away } = match;
  const league = translate(match.league.fullName, language);
  const write = (template: string) => fillCaption(template, specialValue, { home, away, league });
  const groupName = translate(market.name, language);
  const caption = captionOf(marketTip, language);
  const special = specialValue === NO_LINE ? null : specialValue;
  // Tests the templates before they are filled, because afterwards the placeholders are gone. If
  // one of them already contains the special value, `specialDisplay` stays `null` so that the
  // value isn't shown twice.
  const isInCaption = [groupName, caption].some(
    (text) => text.includes('%s') || text.match(`{[^}]*${market.special?.param}`),
  );
  return {
    code,
    live: isLive,
    liveTypeCode: code,
    tipTypeCode: code,
    liveBetCode: betCodeOf(match.sport, market),
    betPickGroupId,
    groupName: write(groupName),
    caption: write(caption),
    special,
    specialDisplay: special && displaySpecifiers && !isInCaption ? write(displaySpecifiers) : null,
    specialBetValueType: specialValueTypesOf(market),
    scoreTypes: '',
    odd,
    status: result,
  };
}
