import { drawBanner } from '../images/drawings.ts';
import { CONTEST_RESOURCE } from '../images/resources.ts';
import { reply } from '../http/router.ts';
import { nameIn, namesOf } from '../texts/names.ts';
import { outsidePage } from '../toolbar/menu-settings.ts';
import type { Platform } from '../platform.ts';
import { type Ticket, isPlayed, tipsOf } from '../tickets/ticket.ts';

const WEEK = 7 * 86_400_000;
const FIRST_WEEK = 2900;

const TITLE = namesOf('Zlatni krug', 'Golden Round', 'Златен круг');
const TEXT = namesOf(
  'Najveća kvota nedelje osvaja nagradu',
  'The largest odds of the week win',
  'Најголемата квота во неделата победува',
  'Najveća kvota sedmice osvaja nagradu',
);

const CONTESTS = [
  { code: 'WEEKEND_RACE', maxRankCount: 10, maxWinningCount: 3 },
  { code: 'TICKET_OF_THE_DAY', maxRankCount: 5, maxWinningCount: 3 },
];

/** Whoever played at a shop has no name here. */
const PLAYERS = [
  { firstname: 'milica', lastname: 'kostić', ticketAddress: 'web' },
  { firstname: null, lastname: null, ticketAddress: 'zeleni venac 8, beograd' },
  { firstname: 'stefan', lastname: 'ilić', ticketAddress: 'web' },
  { firstname: 'jovana', lastname: null, ticketAddress: 'web' },
];

/** Whoever has the ticket with the largest odds of a week wins. */
export function registerContests({ vudo, tickets, edition }: Platform): void {
  const roundOf = (time: number) => Math.floor(time / WEEK) - FIRST_WEEK;
  const oddOf = (ticket: Ticket) => tipsOf(ticket.terms).reduce((total, { odd }) => total * odd, 1);
  const ranked = (round: (ticket: Ticket) => boolean) =>
    tickets
      .all()
      .filter((ticket) => isPlayed(ticket) && round(ticket))
      .map((ticket) => ({ ticket, odd: oddOf(ticket) }))
      .sort((a, b) => b.odd - a.odd)
      .map(({ ticket, odd }, i) => ({
        rank: i + 1,
        contestRound: roundOf(ticket.playedAt),
        ...PLAYERS[(i + roundOf(ticket.playedAt)) % PLAYERS.length],
        rankValue1: odd,
        payinTime: ticket.playedAt,
        ticketCode: ticket.code,
        ticketUuid: ticket.uuid,
      }));
  const ofEach = <T>(value: T) => Object.fromEntries(CONTESTS.map(({ code }) => [code, value]));

  vudo.get('/contest/banner.svg', () => {
    const [title, text] = [TITLE, TEXT].map((names) => nameIn(names, edition.languages[0]!)) as [
      string,
      string,
    ];
    const banner = drawBanner({ width: 1200, height: 400, title, text, motif: 'cup' });
    return reply(200, banner, { 'Content-Type': 'image/svg+xml' });
  });
  vudo.get('/getContestList.json', () =>
    CONTESTS.map((contest) => ({
      ...contest,
      template: CONTEST_RESOURCE,
      templateExternalUrl: outsidePage('rules'),
      imageExternalUrl: `/${edition.properties.context}/contest/banner.svg`,
    })),
  );
  for (const path of ['getCurrentRankListMap', 'getCurrentContestRankListMap'])
    vudo.get(`/${path}/:count.json`, ({ params }) => {
      const contestRound = roundOf(Date.now());
      const rankListItems = ranked(({ playedAt }) => roundOf(playedAt) === contestRound);
      return ofEach({
        contestRound: {
          contestRound,
          roundStartTime: (contestRound + FIRST_WEEK) * WEEK,
          roundEndTime: (contestRound + FIRST_WEEK + 1) * WEEK,
        },
        rankListItems: rankListItems.slice(0, Number(params['count'])),
      });
    });
  for (const path of ['getContestWinnersMap', 'getContestsWinnersMap'])
    vudo.get(`/${path}.json`, () => {
      const lastRounds = [1, 2, 3].map((ago) => roundOf(Date.now()) - ago);
      const winnersOf = (round: number) => ranked(({ playedAt }) => roundOf(playedAt) === round).slice(0, 1);
      return ofEach({ rankListItems: lastRounds.flatMap(winnersOf) });
    });
}
