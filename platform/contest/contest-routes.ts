import { drawBanner } from '../images/drawings.ts';
import { CONTEST_RESOURCE } from '../images/resources.ts';
import { reply } from '../http/router.ts';
import { translate, localizedText } from '../texts/localized-text.ts';
import { externalPageUrl } from '../toolbar/menu-settings.ts';
import type { Platform } from '../platform.ts';
import { type Ticket, isPlaced, tipsOf } from '../tickets/ticket.ts';

const DAY = 86_400_000;

/** Monday on which the first round of all contests began. */
const [YEAR, MONTH, DATE] = [2025, 0, 6] as const;

/** The rounds of a contest take `days` days and begin at midnight in the platform's time zone. */
const CONTESTS = [
  {
    code: 'WEEKEND_RACE',
    maxRankCount: 10,
    maxWinningCount: 3,
    days: 7,
    title: localizedText('Zlatni krug', 'Golden Round', 'Златен круг'),
    text: localizedText(
      'Najveća kvota nedelje osvaja nagradu',
      'The largest odds of the week win',
      'Најголемата квота во неделата победува',
      'Najveća kvota sedmice osvaja nagradu',
    ),
  },
  {
    code: 'TICKET_OF_THE_DAY',
    maxRankCount: 5,
    maxWinningCount: 3,
    days: 1,
    title: localizedText('Tiket dana', 'Ticket of the Day', 'Тикет на денот'),
    text: localizedText(
      'Najveća kvota dana osvaja nagradu',
      'The largest odds of the day win',
      'Најголемата квота на денот победува',
    ),
  },
];
type Contest = (typeof CONTESTS)[number];

/** Players who placed their bet in a shop have no name. */
const PLAYERS = [
  { firstname: 'milica', lastname: 'kostić', ticketAddress: 'web' },
  { firstname: null, lastname: null, ticketAddress: 'zeleni venac 8, beograd' },
  { firstname: 'stefan', lastname: 'ilić', ticketAddress: 'web' },
  { firstname: 'jovana', lastname: null, ticketAddress: 'web' },
];

const roundStart = ({ days }: Contest, round: number) => new Date(YEAR, MONTH, DATE + round * days).getTime();

/** Returns the number of the round to which a time belongs. */
function roundOf({ days }: Contest, time: number): number {
  const date = new Date(time);
  // Counts the days in UTC, because all of them are equally long there.
  const today = Date.UTC(date.getFullYear(), date.getMonth(), date.getDate());
  return Math.floor((today - Date.UTC(YEAR, MONTH, DATE)) / DAY / days);
}

/** In each round, the ticket with the highest odds wins. */
export function registerContests({ vudo, tickets, edition }: Platform): void {
  const oddOf = (ticket: Ticket) => tipsOf(ticket.terms).reduce((total, { odd }) => total * odd, 1);
  const ranked = (contest: Contest, contestRound: number) =>
    tickets
      .all()
      .filter((ticket) => isPlaced(ticket) && roundOf(contest, ticket.playedAt) === contestRound)
      .map((ticket) => ({ ticket, odd: oddOf(ticket) }))
      .sort((a, b) => b.odd - a.odd)
      .map(({ ticket, odd }, i) => ({
        rank: i + 1,
        contestRound,
        ...PLAYERS[(i + contestRound) % PLAYERS.length],
        rankValue1: odd,
        payinTime: ticket.playedAt,
        ticketCode: ticket.code,
        ticketUuid: ticket.uuid,
      }));
  const byContestCode = <T>(listOf: (contest: Contest) => T) =>
    Object.fromEntries(CONTESTS.map((contest) => [contest.code, listOf(contest)]));

  const language = edition.defaultLanguage;
  for (const { code, title, text } of CONTESTS)
    vudo.get(`/contest/${code}.svg`, () => {
      const texts = { title: translate(title, language), text: translate(text, language) };
      const banner = drawBanner({ width: 1200, height: 400, motif: 'cup', ...texts });
      return reply(200, banner, { 'Content-Type': 'image/svg+xml' });
    });
  vudo.get('/getContestList.json', () =>
    CONTESTS.map(({ code, maxRankCount, maxWinningCount }) => ({
      code,
      maxRankCount,
      maxWinningCount,
      template: CONTEST_RESOURCE,
      templateExternalUrl: externalPageUrl('rules'),
      imageExternalUrl: `/${edition.properties.context}/contest/${code}.svg`,
    })),
  );
  for (const path of ['getCurrentRankListMap', 'getCurrentContestRankListMap'])
    vudo.get(`/${path}/:count.json`, ({ params }) =>
      byContestCode((contest) => {
        const contestRound = roundOf(contest, Date.now());
        return {
          contestRound: {
            contestRound,
            roundStartTime: roundStart(contest, contestRound),
            roundEndTime: roundStart(contest, contestRound + 1),
          },
          rankListItems: ranked(contest, contestRound).slice(0, Number(params['count'])),
        };
      }),
    );
  for (const path of ['getContestWinnersMap', 'getContestsWinnersMap'])
    vudo.get(`/${path}.json`, () =>
      byContestCode((contest) => {
        const lastRounds = [1, 2, 3].map((ago) => roundOf(contest, Date.now()) - ago);
        return { rankListItems: lastRounds.flatMap((round) => ranked(contest, round).slice(0, 1)) };
      }),
    );
}
