/*
 * Sends bets, cash-outs and the operator's decisions through a running HTTP server and checks
 * tickets, balances and notifications. Most state lives in one shared platform, which tests also
 * call directly, for example when timers are mocked. It is reset after each test, so that ana
 * starts with a balance of 12,500 and 500 for free bets. Tests that move the clock create a
 * platform of their own. The helpers build a slip from matches of the current offer, send it as a
 * given user and read the result back.
 */
import assert from 'node:assert/strict';
import { randomUUID } from 'node:crypto';
import type { AddressInfo } from 'node:net';
import { after, afterEach, before, test } from 'node:test';
import type { Account } from '../accounts/accounts.ts';
import { roundToCents } from '../accounts/amounts.ts';
import { PROMO_GIFT } from '../gifts/first-gifts.ts';
import type { LiveMatch } from '../live/live-match.ts';
import { seededRandom, pick } from '../offer/seeded-random.ts';
import type { Fixture } from '../offer/fixture.ts';
import { RESULT } from '../offer/markets/result-markets.ts';
import { matchRecord } from '../offer/match-record.ts';
import { createPlatform } from '../create-platform.ts';
import type { PayInScenario } from './pay-in-scenario.ts';
import { REFUSALS } from './refusals.ts';
import { payableUntil } from './shop-hours.ts';
import type { Slip } from './slip.ts';
import { RESULTS, type Ticket } from './ticket.ts';

// The clock of the matches stands still, so that no odds change during a test.
const now = Date.now();
const { server, platform } = createPlatform({ edition: 'korrs', client: 'dist/none', now: () => now });
const { accounts, sessions, offer, live, notifications, tickets, payIns, cashOuts } = platform;
/**
 * The parts that are reset after each test. A test that changes something outside this list, such
 * as the parameters, has to restore it itself.
 */
const parts = [accounts, sessions, offer, live, notifications, tickets, payIns, cashOuts];
let address: string;

before(async () => {
  // Keeps connections open during long calculations, because the next test uses them again.
  server.keepAliveTimeout = 60_000;
  // Port 0 lets the system choose a free port, so the address is known only once the server
  // listens.
  await new Promise<void>((resolve) => server.listen(0, resolve));
  address = `http://localhost:${(server.address() as AddressInfo).port}`;
});
afterEach(() => parts.forEach((part) => part.reset()));
after(() => {
  // Ends the connections that the long timeout above keeps open, so that they don't hold up the
  // end of the run.
  server.closeAllConnections();
  server.close();
});

/**
 * Opens a new session for each request instead of logging in, so a test can switch users with the
 * last argument. The answer has to be JSON; a connection that is cut rejects the promise.
 */
async function post(path: string, body: string | URLSearchParams, username = 'ana') {
  const { token } = sessions.open(accounts.byUsername(username)!, false);
  const response = await fetch(address + path, { method: 'POST', headers: { 'x-auth-token': token }, body });
  return response.json();
}
/**
 * Sends a steering request. Scenarios for a bet have to be sent, and awaited, before the bet
 * itself.
 */
const steer = (path: string, body: object) => post(`/steering/tickets/${path}`, JSON.stringify(body));
const read = async (path: string) => {
  const { token } = sessions.open(accounts.byUsername('ana')!, false);
  return (await fetch(`${address}/vudo${path}`, { headers: { 'x-auth-token': token } })).json();
};

/**
 * Odd of the first tip in the result market, which slips refer to as code 1. Without such a market
 * it is 0, which `matches` then filters out.
 */
const homeOdd = (match: Fixture) => offer.oddsOf(match).find(({ market }) => market === RESULT)?.odds[0] ?? 0;
/**
 * Matches that can be bet on before they begin, with at least a minute left. The odds are checked
 * after the cut, so there can be fewer than 40. The list is made anew with each call, but its
 * first match stays the same while clock and odds stand still.
 */
const matches = () =>
  offer
    .open()
    .filter(({ sport, kickOff }) => sport === 'S' && kickOff > offer.now() + 60_000)
    .slice(0, 40)
    .filter((match) => homeOdd(match) > 1.1);
/**
 * `change` replaces fields of the tip, not of the match: `{ odd: 99 }` gives a tip with a wrong
 * odd and leaves code and round as they are.
 */
const homeWin = (match: Fixture, change = {}) => ({
  code: match.code,
  round: 1,
  tipTypes: [{ code: 1, odd: homeOdd(match), specialValue: null, live: false, ...change }],
});

type SlipMatch = ReturnType<typeof homeWin>;
/**
 * By default all matches have to win: three matches give `hits` of [3], one combination, while [2]
 * gives the three possible pairs. Each call makes a new uuid, so a test that wants to repeat a bet
 * has to send the same object again.
 */
const slip = (payin: number, list: readonly SlipMatch[], hits = [list.length]) => ({
  payin,
  systems: [{ hits, matches: list }],
  apiVersion: 'v3',
  uuid: randomUUID() as string,
  giftUuid: null as string | null,
});
/**
 * `more` is spread last and so overrides the defaults. With `c` set to 'false' a changed odd leads
 * to a refusal; with 'true' the bet is placed at the new odd.
 */
const payIn = (content: object, more: Record<string, string> = {}, username?: string) => {
  const form = { tjson: JSON.stringify(content), c: 'false', freeBet: 'false', expressTicketEnable: 'false' };
  return post('/vudo/saveTicketForUser.json', new URLSearchParams({ ...form, ...more }), username);
};
const ana = () => accounts.byUsername('ana')!;
/**
 * The newest notification comes first, so index 0 is the result of the latest action.
 */
const notificationTypes = () =>
  notifications.of(ana().info.uuid).map(({ notificationType }) => notificationType);

test('creates one ticket for a slip, even if it is sent several times', async () => {
  const content = slip(
    100,
    matches()
      .slice(0, 2)
      .map((match) => homeWin(match)),
  );
  // The three requests overlap and carry the same uuid. They all have to end at one ticket, with
  // the stake taken once: 12,500 - 100 = 12,400, not 12,200.
  const answers = await Promise.all([payIn(content), payIn(content), payIn(content)]);
  assert.deepEqual(
    answers.map(({ payInResponse }) => payInResponse),
    ['ACCEPTED', 'ACCEPTED', 'ACCEPTED'],
  );
  assert.equal(new Set(answers.map(({ ticket }) => ticket.code)).size, 1);
  assert.equal(ana().balance, 12_400);
  assert.deepEqual(notificationTypes(), ['BET']);
  // Repeating a slip works for the user who placed it. The same uuid from another user, or as an
  // express ticket, is refused and doesn't return ana's ticket.
  assert.equal((await payIn(content, {}, 'boris')).payInResponse, 'REFUSED');
  const express = new URLSearchParams({ tjson: JSON.stringify(content), c: 'true' });
  assert.equal((await post('/vudo/saveTicketAsyncBet.json', express)).payInResponse, 'REFUSED');

  const { ITicket } = await read(`/profile/getTicketByUuid/${content.uuid}.json`);
  // Both matches have to win, so the two of them make a single combination.
  assert.deepEqual([ITicket.payIn, ITicket.pTicketStatusSort, ITicket.numOfCombinations], [100, 0, 1]);
  assert.equal(ITicket.ticketStatusSystem[0].ticketStatusMatch.length, 2);
  const { tickets: rows } = await post('/vudo/profile/ticketsHistory.json', '{"day":"today"}');
  assert.deepEqual(
    rows.map(({ uuid }: { uuid: string }) => uuid),
    [content.uuid],
  );
});

test('uses a gift for one ticket only', async () => {
  const { gifts } = platform;
  gifts.grant(ana(), PROMO_GIFT);
  // Reads the gift granted last, anew with each call, because its status changes with the tickets.
  const gift = () => gifts.of(ana(), 'sr').at(-1) as { readonly uuid: string; readonly status: string };
  gifts.activate(ana(), gift().uuid, null);
  // Each call has a new uuid. The second bet is therefore refused because the gift is used up, and
  // isn't taken for a repetition of the first.
  const play = () => payIn({ ...slip(200, [homeWin(matches()[0]!)]), giftUuid: gift().uuid });
  const { ticket } = await play();
  assert.deepEqual([gift().status, ana().balance], ['USED', 12_500]);
  assert.equal((await play()).payInResponse, 'REFUSED');
  // Refusing the ticket gives back what paid for it: the gift can be used again, and the 200 isn't
  // added to the balance.
  tickets.refuse(tickets.byUuid(ticket.uuid)!);
  assert.deepEqual([gift().status, ana().balance], ['ACTIVATED', 12_500]);
});

test('places bets of both bet builders as one match, with tips that all have to win', async () => {
  platform.liveEvents.step();
  // Takes the first bet that has the tip and whose `d` isn't set. The fallback 0 fails the
  // comparison with 1 below, so matches without both tips are skipped.
  const oddOf = ({ bets }: LiveMatch, code: number) =>
    [...bets.values()].find(({ d, om }) => !d && om[code])?.om[code]?.ov ?? 0;
  const found = live
    .all()
    .find((other) => other.match.sport === 'S' && oddOf(other, 1) > 1 && oddOf(other, 2) > 1);
  assert.ok(found);
  const selections = [1, 2].map((code) => ({ code, specialValue: 'NULL' }));
  // The two forms carry the same selections, but the first nests them one level deeper.
  const bets = { bbt: { BetBuilder: { selections } }, bgm: { selections } };
  for (const [form, betBuilderData] of Object.entries(bets)) {
    const bet = { uuid: randomUUID(), payin: 100, matchCode: found.match.code, betBuilderData };
    const { payInResponse, ticket } = await post(
      '/vudo/saveTicketForUser.json',
      new URLSearchParams({ [form]: JSON.stringify(bet), c: 'true' }),
    );
    const [{ ticketStatusMatch: matches }] = ticket.ticketStatusSystem;
    assert.deepEqual(
      [payInResponse, ticket.betBuilder, ticket.prepaymentAllowed, matches.length],
      ['ACCEPTED', true, false, 1],
    );
    assert.equal(matches[0].ticketStatusTipType.length, 2);
    // Tips that all have to win multiply their odds: 1.5 and 2.2 would give 3.3. The product is
    // rounded to cents, as the ticket shows it.
    assert.equal(ticket.maxTotalOdd, roundToCents(oddOf(found, 1) * oddOf(found, 2)));
  }
  // The same selection twice would multiply its odd with itself, so the bet is refused.
  const twice = [selections[0], selections[0]];
  const bet = { uuid: randomUUID(), payin: 100, matchCode: found.match.code };
  const bgm = JSON.stringify({ ...bet, betBuilderData: { selections: twice } });
  const { payInResponse } = await post(
    '/vudo/saveTicketForUser.json',
    new URLSearchParams({ bgm, c: 'true' }),
  );
  assert.equal(payInResponse, 'REFUSED');
});

test('refuses a live bet on a match that ended while no client was connected', ({ mock }) => {
  // Has to come before the platform is created: an interval started with the real function
  // wouldn't react to `tick`.
  mock.timers.enable({ apis: ['setInterval'] });
  const clock = { now };
  const { platform } = createPlatform({ edition: 'korrs', client: 'dist/none', now: () => clock.now });
  platform.liveEvents.step();
  const { match } = platform.live.all().find(({ match, bets }) => match.sport === 'S' && bets.size)!;
  // Four hours after kick-off the match is over. The tick then runs the intervals for one second,
  // with no client connected to this platform.
  clock.now = match.kickOff + 4 * 3_600_000;
  mock.timers.tick(1000);
  const content = slip(100, [homeWin(match, { live: true })]);
  const options = { isFreeBet: false, acceptsChanges: true };
  const result = platform.payIns.payIn(platform.accounts.byUsername('ana')!, content, options);
  // The result is either a ticket or a refusal, and only a refusal has a `messageCode`.
  assert.equal('messageCode' in result && result.messageCode, REFUSALS.matchClosed().messageCode);
});

test('limits the stakes on a match, including those that wait for the operator', () => {
  const { parameters } = platform;
  // With a limit of 1000, one stake of 600 fits, but a second one on the same match would make
  // 1200. The first ticket is still waiting at that point, so waiting stakes have to count too.
  parameters.change({ name: 'BET_MAKSIMALNA_UPLATA', level: 'ROOT', value: 1000 });
  const play = () => {
    const options = { isFreeBet: false, acceptsChanges: true };
    return payIns.payIn(ana(), slip(600, [homeWin(matches()[0]!)]), options, { action: 'none' });
  };
  const [first, second] = [play(), play()];
  // Comes before the assertions, so that a failing one doesn't leave the low limit to the
  // following tests.
  parameters.reset();
  assert.equal('state' in first && first.state, 'waiting');
  assert.equal('messageCode' in second && second.messageCode, REFUSALS.tooMuchOnMatch().messageCode);
});

test('refuses a ticket that breaks a rule, with the right code and without taking money', async () => {
  const [first, second] = matches() as [Fixture, Fixture];
  // A match that began within the last hour, and so is closed for bets that aren't live.
  const begun = offer.between(offer.now() - 3_600_000, offer.now()).find(({ sport }) => sport === 'S')!;
  const many = matches()
    .slice(0, 20)
    .map((match) => homeWin(match));
  const gone = {
    code: begun.code,
    round: 1,
    tipTypes: [{ code: 1, odd: 2, specialValue: null, live: false }],
  };
  const [only] = homeWin(first).tipTypes;
  // Most slips break one rule and are valid otherwise. Where two are broken, the expected code
  // fixes the order of the checks: a stake of 100,001 also exceeds the balance, but has to be
  // reported as too high. The stakes 12,501 and 501 are one above the balance and the free bet
  // amount. Choosing 10 of 20 matches gives 184,756 combinations.
  const cases: readonly (readonly [refusal: number, content: object, more?: Record<string, string>])[] = [
    [REFUSALS.unreadable().messageCode, { ...slip(100, [homeWin(first)]), uuid: 'none' }],
    [REFUSALS.unreadable().messageCode, { ...slip(100, []), systems: [null] }],
    [REFUSALS.unreadable().messageCode, slip(100, [homeWin(first)], [2])],
    [REFUSALS.unreadable().messageCode, slip(-100, [homeWin(first)])],
    [REFUSALS.unreadable().messageCode, slip(100.005, [homeWin(first)])],
    [REFUSALS.stakeTooLow().messageCode, slip(19, [homeWin(first)])],
    [REFUSALS.stakeTooHigh().messageCode, slip(100_001, [homeWin(first)])],
    [REFUSALS.noMoney().messageCode, slip(12_501, [homeWin(first)])],
    [REFUSALS.noMoney().messageCode, slip(501, [homeWin(first)]), { freeBet: 'true' }],
    [REFUSALS.noGift().messageCode, { ...slip(200, [homeWin(first)]), giftUuid: randomUUID() }],
    [REFUSALS.matchClosed().messageCode, slip(100, [gone])],
    [REFUSALS.matchTwice().messageCode, slip(100, [homeWin(first), homeWin(first)])],
    [
      REFUSALS.matchTwice().messageCode,
      { ...slip(100, [homeWin(first), homeWin(first)]), isBetBuilder: true },
    ],
    [REFUSALS.tooManyTips().messageCode, slip(100, [{ ...homeWin(first), tipTypes: Array(9).fill(only) }])],
    [REFUSALS.tooManyCombinations().messageCode, slip(100, many, [10])],
    [REFUSALS.oddClosed().messageCode, slip(100, [homeWin(second, { specialValue: 'total=2.5' })])],
    [REFUSALS.oddChanged().messageCode, slip(100, [homeWin(second, { odd: 99 })])],
  ];
  for (const [code, content, more] of cases) {
    const { payInResponse, messageCode, message } = await payIn(content, more);
    assert.deepEqual([payInResponse, messageCode], ['REFUSED', code], message);
    // Finds placeholders that weren't filled in, and values that were missing when the message was
    // made.
    assert.doesNotMatch(message, /[{}]|undefined/);
  }
  // Checked once after the loop, which is enough because a wrongly placed bet would leave a ticket
  // behind.
  assert.deepEqual([ana().balance, ana().freebet, tickets.all().length], [12_500, 500, 0]);
});

test('accepts the special values of the short format in player duels', async () => {
  const duel = offer
    .open()
    .flatMap((match) => offer.duelsOf(match))
    .find(({ sport }) => sport === 'PL')!;
  // The record in short format holds the lines by name and the odds by tip code. The slip sends
  // the line back just as it was read there.
  const { odds, ...record } = matchRecord(offer, duel, 'en', 'all');
  const lines = (record as { params: Record<string, string> }).params;
  // Pairs the name of a line with the code of a tip that needs it as its special value.
  for (const [name, code] of [
    ['total', 7],
    ['hcp', 9],
  ] as const) {
    const tip = { code, odd: odds[code]!, specialValue: lines[name]! as never };
    const { payInResponse, message } = await payIn(slip(100, [homeWin(duel, tip)]));
    assert.equal(payInResponse, 'ACCEPTED', message);
  }
});

test('reports the match with a changed odd, unless the user accepts all changes', async () => {
  const [match] = matches() as [Fixture];
  // Read before the odd is changed, so that the slip carries the outdated value.
  const old = homeOdd(match);
  offer.setOdd(match, { tipType: 1, specialValue: 'NULL', value: 7.5 });
  const content = slip(100, [homeWin(match, { odd: old })]);
  const { transactionErrorMessages } = await payIn(content);
  const [fault] = transactionErrorMessages[match.code];
  assert.match(fault.message, /na 7\.50\.$/);
  // The parameters are strings and contain both odds, the old one before the new one.
  assert.deepEqual(fault.messageParams, ['1', match.code, old, 7.5, 1].map(String));
  // The same slip is sent again. Its uuid is still free, since the refusal created no ticket, and
  // the ticket gets the current odd of 7.5 instead of the one in the slip.
  const { payInResponse, ticket } = await payIn(content, { c: 'true' });
  assert.deepEqual([payInResponse, ticket.maxTotalOdd], ['ACCEPTED', 7.5]);
});

test('settles a ticket when its matches are over, and pays the exact amount', async () => {
  // The clock of the live matches is stopped so that the test alone decides how they end.
  live.stopClock(true);
  live.step();
  const bets = live
    .all()
    .filter(({ match }) => match.sport === 'S')
    .flatMap(({ match, bets: open }) => {
      // Skips bets whose `d` is set. Matches without a usable odd give an empty list and drop out
      // in `flatMap`.
      const odd = [...open.values()].find(({ om, d }) => om[1] && !d)?.om[1]?.ov;
      return odd ? [{ match, odd }] : [];
    })
    .slice(0, 3);
  // Two of three matches have to win, which makes three combinations. The stake of 90 is split
  // among them, 30 for each.
  const content = slip(
    90,
    bets.map(({ match, odd }) => ({
      code: match.code,
      round: 1,
      tipTypes: [{ code: 1, odd, specialValue: null, live: true, liveBetPickCode: 1 }],
    })),
    [2],
  );
  const { payInResponse, message } = await payIn(content, { c: 'true' });
  assert.equal(payInResponse, 'ACCEPTED', message);
  // The expected amount uses the odds stored with the ticket, because changes were accepted and
  // the odds in the slip may be outdated.
  const odds = tickets.byUuid(content.uuid)!.terms.systems[0]!.matches.map(({ tips }) => tips[0]!.odd);

  const end = async (code: number, score: readonly number[]) => {
    await post(`/steering/live/matches/${code}`, JSON.stringify({ score }));
    await post(`/steering/live/matches/${code}/end`, '{}');
    // Settling is called by hand after each match, so that the balance can be checked between the
    // matches.
    tickets.settle();
  };
  await end(bets[0]!.match.code, [9, 0]);
  await end(bets[1]!.match.code, [9, 0]);
  // The stake has been taken, 12,500 - 90, and nothing is paid yet: although the first pair has
  // already won, the ticket waits for its last match.
  assert.equal(ana().balance, 12_410);
  await end(bets[2]!.match.code, [0, 9]);
  // With the third match lost, only the pair of the first two wins. At odds of 1.5 and 2 it would
  // pay 30 * 1.5 * 2 = 90.
  assert.equal(ana().balance, roundToCents(12_410 + roundToCents(30 * odds[0]! * odds[1]!)));
  assert.deepEqual(notificationTypes(), ['PAYOUT', 'BET']);
  // Settling again must not pay the ticket a second time or send another notification.
  tickets.settle();
  assert.equal(notificationTypes().length, 2);
});

test('lets the operator decide on high stakes, and the user on changed terms', async () => {
  // Takes a bet to the point where the operator has decided. The action 'none' first leaves it
  // waiting, and until the decision it can't be read as a normal ticket. The second entry of the
  // list shows the ticket after the decision.
  const pay = async (operator: PayInScenario['operator']) => {
    const content = slip(5000, [homeWin(matches()[0]!)]);
    await steer('next', { operator: { action: 'none' } });
    assert.equal((await payIn(content)).payInResponse, 'AUTHORIZATION_REQUIRED');
    assert.equal((await read(`/profile/getTicketByUuid/${content.uuid}.json`)).ITicket, null);
    await steer(`${content.uuid}/decide`, operator!);
    const { ITicketList } = await read(`/profile/getTicketAuthByUuid/${content.uuid}.json`);
    return { uuid: content.uuid, changed: ITicketList[1] };
  };
  const answer = (uuid: string, accept: boolean) =>
    post(
      '/vudo/profile/acceptOrRejectChangedRequestByUuid.html',
      new URLSearchParams({ uuid, accept: String(accept) }),
    );

  const denied = await pay({ action: 'deny' });
  // The stake is back in the balance after the refusal, so the next call to `pay` starts from
  // 12,500 again.
  assert.deepEqual([denied.changed.authStatusType, ana().balance], [5, 12_500]);
  const left = await pay({ action: 'change', stake: 1000 });
  assert.deepEqual([left.changed.authStatusType, left.changed.payIn], [6, 1000]);
  assert.equal((await answer(left.uuid, false)).vudoResponseStatus, 'OK');
  // The first answer is final: once the terms are rejected, they can't be accepted any more.
  assert.equal((await answer(left.uuid, true)).vudoResponseStatus, 'ERROR');
  assert.equal(ana().balance, 12_500);
  const taken = await pay({ action: 'change', stake: 1000, odds: { [matches()[0]!.code]: 1.11 } });
  assert.equal((await answer(taken.uuid, true)).vudoResponseStatus, 'OK');
  const { ITicket } = await read(`/profile/getTicketByUuid/${taken.uuid}.json`);
  // The ticket counts with the operator's terms. Of the 5000 at first, only 1000 are charged:
  // 12,500 - 1000 = 11,500.
  assert.deepEqual([ITicket.payIn, ITicket.maxTotalOdd, ana().balance], [1000, 1.11, 11_500]);
});

test('refuses a ticket whose changed terms are accepted after kick-off', () => {
  const clock = { now };
  const { platform } = createPlatform({ edition: 'korrs', client: 'dist/none', now: () => clock.now });
  const { accounts, payIns } = platform;
  // Comes from the shared platform's offer, while the bet goes to the new platform, so both have
  // to offer this match under the same code.
  const match = matches()[0]!;
  const options = { isFreeBet: false, acceptsChanges: true };
  const content = slip(1000, [homeWin(match)]);
  const ticket = payIns.payIn(accounts.byUsername('ana')!, content, options, {
    action: 'none',
  }) as Ticket;
  payIns.decide(ticket, { action: 'change', stake: 500 });
  // Kick-off itself is already too late; the match doesn't have to be running for a while.
  clock.now = match.kickOff;
  assert.equal(payIns.answer(ticket, true), false);
  assert.equal(ticket.state, 'refused');
  // Both the original stake of 1000 and the offered one of 500 are gone from the books: nothing is
  // kept for a refused ticket.
  assert.equal(accounts.byUsername('ana')!.balance, 12_500);
});

test('cashes out a ticket once, for the amount that the user saw', async () => {
  const content = slip(1000, [homeWin(matches()[0]!)]);
  const { ticket } = await payIn(content);
  // Asks for an absurd `cashoutValue`. The amount paid has to come from the offer behind the
  // token, not from the client.
  const requestCashOut = (requestUuid: string, token: string) =>
    post(
      '/vudo/ticket/submitPrePayoutRequest.json',
      new URLSearchParams({ tuuid: content.uuid, requestUuid, cashoutValue: '1000000', token }),
    );
  assert.ok(ticket.proposedCashout > 800 && ticket.proposedCashout < 1000, ticket.proposedCashout);
  const uuid = randomUUID();
  assert.equal((await requestCashOut(uuid, ticket.prepaymentToken)).data, 'payout');
  // Repeating a request with the same uuid gives the same answer without paying again, while a new
  // uuid for the same ticket fails because it is already cashed out.
  assert.equal((await requestCashOut(uuid, ticket.prepaymentToken)).data, 'payout');
  assert.equal((await requestCashOut(randomUUID(), ticket.prepaymentToken)).vudoResponseStatus, 'ERROR');
  assert.equal(ana().balance, 11_500 + ticket.proposedCashout);
  const { ITicket } = await read(`/profile/getTicketByUuid/${content.uuid}.json`);
  assert.deepEqual([ITicket.prepayment, ITicket.win], [true, ticket.proposedCashout]);
});

test('makes a new cash-out offer if the ticket has lost much of its value', async () => {
  const match = matches()[0]!;
  const { ticket } = await payIn(slip(1000, [homeWin(match)]));
  // At an odd of 50 the bet is far less likely to win, so the amount behind the old token is too
  // high by now.
  offer.setOdd(match, { tipType: 1, specialValue: 'NULL', value: 50 });
  const requested = cashOuts.requestCashOut(
    tickets.byUuid(ticket.uuid)!,
    randomUUID(),
    ticket.prepaymentToken,
  );
  // The user is asked again and nothing is paid: the balance is still 12,500 - 1000.
  assert.deepEqual([requested, ana().balance], ['offer', 11_500]);
});

test('makes a new cash-out offer if the old one has expired', async ({ mock }) => {
  const content = slip(1000, [homeWin(matches()[0]!)]);
  await payIn(content);
  // Enabled after the bet has been sent over HTTP. From here on, timeouts run only when the test
  // moves the time, so the rest calls the platform directly.
  mock.timers.enable({ apis: ['setTimeout'] });
  const uuid = randomUUID();
  const ticket = tickets.byUuid(content.uuid)!;
  assert.equal(cashOuts.requestCashOut(ticket, uuid, 'gone'), 'offer');
  // The new offer isn't ready before its timeout has run, so it can't be accepted yet.
  assert.equal(cashOuts.answer(uuid, true), false);
  const pushed = mock.method(notifications, 'send');
  mock.timers.tick(2000);
  // Skips the first argument of `send`; the type and the details follow it.
  const [, type, details] = pushed.mock.calls[0]!.arguments;
  assert.deepEqual([type, details!['prepaymentUuid']], ['PREPAYMENT_CONFIRM_REQUIRED', uuid]);
  assert.equal(cashOuts.answer(uuid, true), true);
  // An offer can be answered once. A second acceptance must not pay the amount again, as the
  // balance below confirms.
  assert.equal(cashOuts.answer(uuid, true), false);
  assert.equal(ana().balance, 11_500 + Number(details!['proposedPayout']));
});

test('keeps notifications about a cash-out offer and its rejection for users who are offline', async ({
  mock,
}) => {
  mock.timers.enable({ apis: ['setTimeout'] });
  const options = { isFreeBet: false, acceptsChanges: true };
  const ticket = payIns.payIn(ana(), slip(100, [homeWin(matches()[0]!)]), options) as Ticket;
  const uuid = randomUUID();
  // The last argument sets the outcome of the request, so no expired token is needed to get a new
  // offer.
  cashOuts.requestCashOut(ticket, uuid, null, 'offer');
  mock.timers.tick(2000);
  assert.equal(notificationTypes()[0], 'PREPAYMENT_CONFIRM_REQUIRED');
  assert.equal(cashOuts.answer(uuid, false), true);
  assert.equal(notificationTypes()[0], 'PREPAYMENT_CONFIRM_DENIED');
  // Rejecting the offer leaves the bet as it was, so it can still win or lose.
  assert.equal(ticket.state, 'open');
});

test('notifies the user when the operator approves or refuses a cash-out', async ({ mock }) => {
  mock.timers.enable({ apis: ['setTimeout'] });
  const pushed = mock.method(notifications, 'send');
  const cases = [
    ['approve', ['PREPAYMENT_APPROVED', 'PAYOUT'], 'cashed-out'],
    ['deny', ['PREPAYMENT_DENIED'], 'open'],
  ] as const;
  for (const [action, expected, state] of cases) {
    const options = { isFreeBet: false, acceptsChanges: true };
    const ticket = payIns.payIn(ana(), slip(100, [homeWin(matches()[0]!)]), options) as Ticket;
    // Forgets what was sent when the bet was placed, so that only messages about the cash-out are
    // compared.
    pushed.mock.resetCalls();
    assert.equal(cashOuts.requestCashOut(ticket, randomUUID(), null, action), action);
    // While the first request is pending, a second one for the same ticket is turned away with
    // null.
    assert.equal(cashOuts.requestCashOut(ticket, randomUUID(), null, action), null);
    mock.timers.tick(2000);
    // Moves the time in two steps, so that a timeout started by a callback of the first can run in
    // the second.
    mock.timers.tick(2000);
    const types = pushed.mock.calls.map(({ arguments: [, type] }) => type);
    assert.deepEqual(
      types.filter((type) => type !== 'IUSER_ACCOUNT_BALANCE'),
      expected,
    );
    assert.equal(ticket.state, state);
  }
});

test('keeps the balance in line with the tickets through any sequence of actions', async () => {
  // The seed makes the sequence the same for the same offer. Adding or moving a call of `dice`
  // changes everything that follows.
  const dice = seededRandom('books');
  const some = matches().slice(0, 10);
  const pay = (owner: Account, content: Slip) => {
    const operator = dice() < 0.3 ? ({ action: 'none' } as const) : undefined;
    return payIns.payIn(owner, content, { isFreeBet: false, acceptsChanges: true }, operator);
  };
  for (let i = 0; i < 500; i++) {
    // Stakes lie between 20 and 70, in whole cents: a dice value of 0.5 gives 4500 / 100 = 45.
    const stake = Math.round(2000 + 5000 * dice()) / 100;
    const content = slip(stake, [homeWin(pick(some, dice))]);
    const ticket = pay(ana(), content);
    // The bet can be refused, for example when the money has run out. There is no ticket then, and
    // the loop goes on.
    if ('messageCode' in ticket) continue;
    // Sending the slip again has to return the very same object, not an equal copy or a second
    // ticket.
    assert.equal(pay(ana(), content), ticket);
    const action = pick(['accept', 'deny', 'try-again', 'change'] as const, dice);
    // These steps run without looking at the ticket's state, so they also meet tickets for which a
    // decision or an answer comes too late. Such calls must not move money.
    payIns.decide(ticket, { action, stake: stake / 2 });
    payIns.answer(ticket, dice() < 0.5);
    payIns.answer(ticket, true);
    const offer = dice() < 0.3 && cashOuts.offerFor(ticket);
    // Two requests with different uuids but one token: at most one of them may pay.
    if (offer) [1, 2].forEach(() => cashOuts.requestCashOut(ticket, randomUUID(), offer.token));
    // UNDECIDED is among the results, so some tickets stay open.
    const result = pick(Object.values(RESULTS), dice);
    if (ticket.state === 'open') tickets.settleTips(ticket, () => result);
  }
  // What a ticket adds to the balance: a stake of 50 with a win of 90 adds 40, an open stake of 20
  // takes 20 away, and a refused ticket counts as 0.
  const books = tickets.all().map(({ state, terms, win }) => (state === 'refused' ? 0 : win - terms.stake));
  // Makes sure that the sequence really led to five different states, as the sum below would prove
  // little otherwise.
  assert.equal(new Set(tickets.all().map(({ state }) => state)).size, 5);
  assert.equal(ana().balance, roundToCents(books.reduce((all, change) => all + change, 12_500)));
});

test('lets tests make the next bet fail, and shows them if it was placed', async () => {
  const send = async (scenario: PayInScenario) => {
    await steer('next', scenario);
    const content = slip(20, [homeWin(matches()[0]!)]);
    // A dropped connection rejects the request and becomes 'cut'. A string has no `messageCode`,
    // so `send` returns the text itself.
    const response = await payIn(content).catch(() => 'cut');
    const books = await steer('books', {});
    const isTaken = books.tickets.some(({ uuid }: { uuid: string }) => uuid === content.uuid);
    return [response.messageCode ?? response, isTaken, books.balances.ana.balance];
  };
  // The client sees the same failure in the first two cases, but the books differ: dropped before,
  // the bet doesn't exist; dropped after, it is placed and its 20 are gone. The delayed bet takes
  // another 20, the refused one nothing.
  assert.deepEqual(await send({ drop: 'before' }), ['cut', false, 12_500]);
  assert.deepEqual(await send({ drop: 'after' }), ['cut', true, 12_480]);
  assert.deepEqual(await send({ delay: 20 }), [0, true, 12_460]);
  assert.deepEqual(await send({ refusal: { messageCode: 10332 } }), [10332, false, 12_460]);
});

test('keeps an express ticket without an account, if a shop opens before the first match', async () => {
  const at = (hour: number, minute = 0) => new Date(2026, 2, 10, hour, minute).getTime();
  const kickOffs = [at(8, 59), at(9), at(22, 59), at(23, 30)];
  // Shops are open from 9 to 23. A match at 8:59 has to be paid by closing time on the day before,
  // which `at(-1)` gives as 23:00, and one at 23:30 by 23:00 the same day.
  assert.deepEqual(kickOffs.map(payableUntil), [at(-1), at(9), at(22, 59), at(23)]);

  const keep = async (match: Fixture) => {
    const body = new URLSearchParams({ tjson: JSON.stringify(slip(100, [homeWin(match)])), c: 'true' });
    // Uses `fetch` without a token, because `post` would send the request as a logged-in user.
    return (await fetch(`${address}/vudo/saveTicketAsyncBet.json`, { method: 'POST', body })).json();
  };
  const isPayable = ({ kickOff }: Fixture) => payableUntil(kickOff) > live.now();
  const late = matches().find((match) => !isPayable(match));
  // Whether there is a match that can't be paid in time depends on the hour at which the test
  // runs.
  if (late) assert.equal((await keep(late)).messageCode, REFUSALS.shopsClosed().messageCode);
  // Searches the whole open offer, since `matches` looks at no more than 40 and late in the
  // evening none of those may be payable.
  const match = offer.open().find((one) => one.sport === 'S' && homeOdd(one) > 1.1 && isPayable(one))!;
  const response = await keep(match);
  assert.deepEqual([response.payInResponse, response.expressTicket], ['ACCEPTED', true]);
  assert.equal(Number(response.messageParams[0]), match.kickOff);
  // The message begins with the ticket's code, and the rest follows after '#'.
  const [code] = response.message.split('#');
  assert.equal((await read(`/ticket/getXTicket.json?code=${code}`)).uuid, response.ticket.uuid);
});

test('cancels a ticket by code and PIN until its first match begins', async () => {
  const content = slip(100, [homeWin(matches()[0]!)]);
  await payIn(content);
  const ticket = tickets.byUuid(content.uuid)!;
  const cancel = async (pin: string) => {
    const form = new URLSearchParams({ tcode: ticket.code, pin });
    const { vudoResponseStatus } = await post('/vudo/ticket/cancelTicket.html', form);
    return [vudoResponseStatus, ana().balance];
  };
  // The PIN has to match completely; the right one with a digit added is refused.
  assert.deepEqual(await cancel(`${ticket.pin}0`), ['ERROR', 12_400]);
  assert.deepEqual(await cancel(ticket.pin), ['OK', 12_500]);
  // The second attempt fails and leaves the balance alone, so the stake is returned once.
  assert.deepEqual(await cancel(ticket.pin), ['ERROR', 12_500]);
});

test('settles a ticket from a shop without paying into an account', async () => {
  await steer('first', {});
  const { uuid } = tickets.byCode('SHOP0001')!;
  await steer(`${uuid}/settle`, { result: 'WON' });
  const found = await read('/ticketStatusAll/1/1234.json');
  const states = found.map(({ code, pTicketStatusSort: state }: Record<string, unknown>) => [code, state]);
  // Status 3 means ready for payout: the money is collected in the shop, which is why the balance
  // below stays at 12,500.
  assert.deepEqual(states, [
    ['SHOP0001', 3],
    ['SHOP0002', 3],
  ]);
  tickets.settle();
  assert.equal(ana().balance, 12_500);
});

test('pages through a long history in both directions', async () => {
  await steer('first', {});
  const page = async (query: object) => post('/vudo/profile/ticketsHistory.json', JSON.stringify(query));
  const starts = [];
  const uuids = new Set<string>();
  let shown = await page({ day: null });
  // The last page has no next one and isn't recorded in `starts`; it is where the way back begins.
  for (; shown.hasNext; shown = await page({ day: null, previousNext: true, startId: shown.startIdNext })) {
    starts.push(shown.tickets[0].uuid);
    for (const { uuid } of shown.tickets) uuids.add(uuid);
  }
  assert.ok(starts.length >= 100);
  // Full pages hold 20 tickets. The set drops repeated uuids, so a ticket shown on two pages would
  // make the number too small.
  assert.equal(uuids.size, 20 * starts.length);
  while (shown.hasPrevious) {
    shown = await page({ day: null, previousNext: false, startId: shown.startIdPrevious });
    // Going back has to show the same pages in reverse, so each one begins with the start that was
    // recorded last.
    assert.equal(shown.tickets[0].uuid, starts.pop());
  }
  // Reaching the first page has to use up the recorded starts, otherwise pages were skipped on the
  // way back.
  assert.equal(starts.length, 0);
});
