/*
 * Answers requests about draw tickets and drawn balls with generated data. Nothing is stored: the
 * ticket number or event seeds the random generator, so repeated requests get the same answer. A
 * client first obtains the key from the platform's profile endpoint and then sends it with each
 * request for draws.
 */
import { randomUUID } from 'node:crypto';
import { forUsers } from '../accounts/for-users.ts';
import { type Handler, type Router, reply } from '../http/router.ts';
import { type Random, seededRandom, shuffled } from '../offer/seeded-random.ts';
import type { Platform } from '../platform.ts';

const BALLS = Array.from({ length: 48 }, (_, i) => i + 1);
const BALLS_PER_DRAW = 35;
const NUMBERS_PER_TICKET = 6;
/** First digit in the numbers of tickets that were played on the operator's own site. */
const ONLINE_PREFIX = '6';

/**
 * Stands in for the service that runs the draws. It only accepts requests with the key that the platform issues.
 */
export function registerDraws(external: Router, { vudo, sessions }: Platform): void {
  // Created anew at each registration, so keys issued by an earlier run are answered with 401.
  const key = Buffer.from(`korvan:${randomUUID()}`).toString('base64');
  const withKey =
    (answer: Handler): Handler =>
    (exchange) =>
      exchange.header('authorization') === `Basic ${key}` ? answer(exchange) : reply(401, { error: 401 });

  vudo.get(
    '/profile/getLuckySixKey.json',
    forUsers(sessions, () => ({ string: key })),
  );
  external.get(
    '/draws/tickets/:number',
    withKey(({ params }) => {
      const number = params['number']!;
      // The order of the calls to `dice` is part of the result: round, numbers, then payment and
      // outcome. An extra call in between changes the data of existing tickets.
      const dice = seededRandom('draw-ticket', number);
      // A whole number from 1000 to 9999: a roll of 0.5 gives 5500, and the two bets below then
      // get rounds 5500 and 5501.
      const round = 1000 + Math.floor(9000 * dice());
      const numbers = shuffled(BALLS, dice).slice(0, NUMBERS_PER_TICKET);
      if (number.startsWith(ONLINE_PREFIX)) return [onlineTicket(number, numbers, dice)];
      const bets = [0, 1].map((i) => ({ eventId: round + i, typeId: 0, value: numbers.join(',') }));
      return { ticketNo: number, products: [{ product: 'LuckySix', bets }] };
    }),
  );
  external.get(
    '/draws/rounds',
    withKey(({ query }) => {
      // Shuffling a list without duplicates and cutting it ensures that no ball is drawn twice.
      const balls = shuffled(BALLS, seededRandom('draw', query.get('event') ?? ''));
      return balls.slice(0, BALLS_PER_DRAW).map((result) => ({ result }));
    }),
  );
}

function onlineTicket(barcode: string, numbers: readonly number[], dice: Random) {
  // Stakes are multiples of 20, up to 200: a roll of 0.37 gives 20 × 4 = 80, and a win then pays
  // 240.
  const payment = 20 * Math.ceil(10 * dice());
  const isWon = dice() < 0.4;
  return {
    product: 'LuckySix',
    status: isWon ? 'payedout' : 'lost',
    barcode,
    paymentDate: '2026-05-12 18:35:10',
    payment,
    payoutAmount: isWon ? 3 * payment : null,
    bets: [{ type: `6 / ${NUMBERS_PER_TICKET}`, value: numbers.join(', ') }],
  };
}
