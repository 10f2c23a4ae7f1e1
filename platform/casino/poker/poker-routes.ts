import { randomUUID } from 'node:crypto';
import type { Account } from '../../accounts/accounts.ts';
import { forUsers } from '../../accounts/for-users.ts';
import { roundToCents, moneyText } from '../../accounts/amounts.ts';
import { accepted, refused, translateFor } from '../../http/envelope.ts';
import { htmlPage } from '../../http/html-page.ts';
import { type Exchange, type Router, reply } from '../../http/router.ts';
import { wave } from '../../offer/seeded-random.ts';
import { EXTERNAL_PATH } from '../../third-party/third-party-settings.ts';
import type { Platform } from '../../platform.ts';
import { type LocalizedText, localizedText } from '../../texts/localized-text.ts';
import { pokerPage } from './poker-page.ts';
import { PokerRoom } from './poker-room.ts';
import { stateOf, tournamentsWithin } from './tournaments.ts';

const TEXTS = {
  toPoker: localizedText(
    'Na poker račun je preneto',
    'Moved to your poker account:',
    'На покер сметката е префрлено',
  ),
  fromPoker: localizedText(
    'Na onlajn račun je preneto',
    'Moved to your online account:',
    'На онлајн сметката е префрлено',
  ),
  amount: localizedText(
    'Ovaj iznos ne može da se prenese.',
    'This amount cannot be moved.',
    'Овој износ не може да се префрли.',
  ),
  tooMuch: localizedText(
    'Na računu nema dovoljno novca.',
    'There is not enough money in the account.',
    'На сметката нема доволно пари.',
  ),
} satisfies Record<string, LocalizedText>;

/** Codes for the state of tournaments that haven't begun. */
const STATUS = { announced: 1, open: 2 };
const DAY = 86_400_000;

/** Routes for the poker wallet, and a stand-in for the poker room, which is on an external site. */
export function registerPoker(root: Router, platform: Platform): void {
  const { vudo, steering, sessions, accounts, money, edition } = platform;
  const room = new PokerRoom(accounts, money, edition.lowestStake);

  vudo.get(
    '/pokerBalance.json',
    forUsers(sessions, (account) => {
      const balance = room.balanceOf(account);
      return { pinPokerBalance: balance === undefined ? { status: 'PNR' } : { status: 'OK', balance } };
    }),
  );
  const move = (sign: 1 | -1, text: LocalizedText) =>
    forUsers(sessions, (account, exchange) => {
      const amount = Number(exchange.query.get('amount'));
      const isAmount = amount > 0 && amount === roundToCents(amount);
      const refusal = !isAmount ? TEXTS.amount : room.transfer(account, sign * amount) ? null : TEXTS.tooMuch;
      if (refusal) return { VudoResponse: refused(translateFor(exchange, refusal)) };
      const sum = moneyText(amount, edition);
      return { VudoResponse: accepted(null, `${translateFor(exchange, text)} ${sum}.`) };
    });
  vudo.post('/moveToPoker.json', move(1, TEXTS.toPoker));
  vudo.post('/moveFromPoker.json', move(-1, TEXTS.fromPoker));
  vudo.get('/pinpoker/details.json', () => {
    const now = Date.now();
    const running = tournamentsWithin(-1, 0, now, room.lowestStake).filter(
      (one) => stateOf(one, now) === 'running',
    );
    const tables = running.map((one) => Math.ceil(room.playersOf(one).length / one.tablesize));
    const ringTableCount = Math.round(24 + 12 * wave(3, now, DAY));
    return {
      playerCount: 6 * ringTableCount + running.reduce((sum, one) => sum + room.playersOf(one).length, 0),
      ringTableCount,
      tournamentTableCount: tables.reduce((sum, count) => sum + count, 0),
      tournaments: tournamentsWithin(0, 10, now, room.lowestStake).map((one) => ({
        ...one,
        status: STATUS[stateOf(one, now) as keyof typeof STATUS],
      })),
    };
  });

  const seats = new Map<string, Account>();
  const external = root.withPrefix(`${EXTERNAL_PATH}/poker`);
  /** Checks the session token once and then redirects to an address without it. */
  external.get('', ({ query }) => {
    const token = query.get('tokenID');
    const account = sessions.accountOfToken(token ?? undefined);
    if (!account) {
      const fault = token ? 'The tokenID opens no session.' : 'The address has no tokenID.';
      return htmlPage('en', 'The poker room does not open', `<p>${fault}</p>`, 400);
    }
    room.createWallet(account);
    const seat = randomUUID();
    seats.set(seat, account);
    return reply(303, '', { Location: `${EXTERNAL_PATH}/poker/${seat}` });
  });
  const withAccount = (answer: (account: Account, exchange: Exchange) => unknown) => (exchange: Exchange) => {
    const account = seats.get(exchange.params['seat']!);
    return account ? answer(account, exchange) : reply(404, 'Nobody sits here');
  };
  external.get(
    '/:seat',
    withAccount((account) => pokerPage(room, account, edition, false)),
  );
  external.post(
    '/:seat',
    withAccount((account, { form, path }) =>
      room.enter(account, Number(form().get('hour')))
        ? reply(303, '', { Location: path })
        : pokerPage(room, account, edition, true),
    ),
  );

  steering.post('/poker/:username', ({ params }) => {
    const account = accounts.byUsername(params['username']!);
    return { balance: (account && room.balanceOf(account)) ?? null };
  });
}
