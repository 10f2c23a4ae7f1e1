import { drawBanner } from '../images/drawings.ts';
import { CONTEST_RESOURCE } from '../images/resources.ts';
import { reply } from '../http/router.ts';
import { translate, localizedText } from '../texts/localized-text.ts';
import { externalPageUrl } from '../toolbar/menu-settings.ts';
import type { Platform } from '../platform.ts';
import { type Ticket, isPlaced, tipsOf } from '../tickets/ticket.ts';

const DAY = 86_400_000;

/** Each contest has rounds of its own length in ms, numbered from its first one. */
const CONTESTS = [
  {
    code: 'WEEKEND_RACE',
    maxRankCount: 10,
    maxWinningCount: 3,
    round: { length: 7 * DAY, first: 2900 },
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
    round: { length: DAY, first: 20_300 },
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

/** In each round, the ticket with the highest odds wins. */
export function registerContests({ vudo, tickets, edition }: Platform): void {
  const roundOf = ({ round }: Contest, time: number) => Math.floor(time / round.length) - round.first;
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
        const { length, first } = contest.round;
        const contestRound = roundOf(contest, Date.now());
        const roundStartTime = (contestRound + first) * length;
        return {
          contestRound: { contestRound, roundStartTime, roundEndTime: roundStartTime + length },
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
