import { randomUUID } from 'node:crypto';
import type { Account } from '../../accounts/accounts.ts';
import { forUsers } from '../../accounts/for-users.ts';
import { isAmount, moneyText } from '../../accounts/amounts.ts';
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
    'Transferred to your poker account:',
    'На покер сметката е префрлено',
  ),
  fromPoker: localizedText(
    'Na onlajn račun je preneto',
    'Transferred to your online account:',
    'На онлајн сметката е префрлено',
  ),
  amount: localizedText(
    'Ovaj iznos ne može da se prenese.',
    'This amount cannot be transferred.',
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

export function registerPoker(root: Router, platform: Platform): void {
  const room = new PokerRoom(platform.accounts, platform.money, platform.edition.lowestStake);
  registerWallet(platform, room);
  registerRoom(root.withPrefix(`${EXTERNAL_PATH}/poker`), platform, room);
}

/** The platform's routes: the user's poker wallet, and what clients show about the room. */
function registerWallet({ vudo, steering, sessions, accounts, edition }: Platform, room: PokerRoom): void {
  vudo.get(
    '/pokerBalance.json',
    forUsers(sessions, (account) => {
      const balance = room.balanceOf(account);
      return { pinPokerBalance: balance === undefined ? { status: 'PNR' } : { status: 'OK', balance } };
    }),
  );
  const move = (sign: 1 | -1, text: LocalizedText) =>
    forUsers(sessions, (account, exchange) => {
      const refuse = (reason: LocalizedText) => ({ VudoResponse: refused(translateFor(exchange, reason)) });
      const amount = Number(exchange.query.get('amount'));
      if (!isAmount(amount)) return refuse(TEXTS.amount);
      if (!room.transfer(account, sign * amount)) return refuse(TEXTS.tooMuch);
      const sum = moneyText(amount, edition);
      return { VudoResponse: accepted(null, `${translateFor(exchange, text)} ${sum}.`) };
    });
  vudo.post('/moveToPoker.json', move(1, TEXTS.toPoker));
  vudo.post('/moveFromPoker.json', move(-1, TEXTS.fromPoker));
  vudo.get('/pinpoker/details.json', () => {
    const now = Date.now();
    // A tournament begins at every full hour and lasts an hour, so exactly one is running.
    const running = tournamentsWithin(-1, 0, now, room.lowestStake)[0]!;
    const playersInTournament = room.playersOf(running).length;
    const ringTableCount = Math.round(24 + 12 * wave(3, now, DAY));
    return {
      playerCount: 6 * ringTableCount + playersInTournament,
      ringTableCount,
      tournamentTableCount: Math.ceil(playersInTournament / running.tablesize),
      tournaments: tournamentsWithin(0, 10, now, room.lowestStake).map((tournament) => ({
        ...tournament,
        status: STATUS[stateOf(tournament, now) as keyof typeof STATUS],
      })),
    };
  });

  steering.post('/poker/:username', ({ params }) => {
    const account = accounts.byUsername(params['username']!);
    return { balance: (account && room.balanceOf(account)) ?? null };
  });
}

/** Stand-in for the poker room, which is on an external site. */
function registerRoom(external: Router, { sessions, edition }: Platform, room: PokerRoom): void {
  /** Users by the id in the address of their page. */
  const visitors = new Map<string, Account>();
  /** Checks the session token once and then redirects to an address without it. */
  external.get('', ({ query }) => {
    const token = query.get('tokenID');
    const account = sessions.accountOfToken(token ?? undefined);
    if (!account) {
      const error = token ? 'The tokenID opens no session.' : 'The address has no tokenID.';
      return htmlPage('en', 'The poker room does not open', `<p>${error}</p>`, 400);
    }
    room.createWallet(account);
    const id = randomUUID();
    visitors.set(id, account);
    return reply(303, '', { Location: `${EXTERNAL_PATH}/poker/${id}` });
  });
  const withAccount = (answer: (account: Account, exchange: Exchange) => unknown) => (exchange: Exchange) => {
    const account = visitors.get(exchange.params['id']!);
    return account ? answer(account, exchange) : reply(404, 'There is no such page');
  };
  external.get(
    '/:id',
    withAccount((account) => pokerPage(room, account, edition, false)),
  );
  external.post(
    '/:id',
    withAccount((account, { form, path }) =>
      room.enter(account, Number(form().get('hour')))
        ? reply(303, '', { Location: path })
        : pokerPage(room, account, edition, true),
    ),
  );
}
