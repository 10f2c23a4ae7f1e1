import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { FrameMessage } from '../../core/hubs/iframe-listener-service';
import { AppSettings } from '../../core/settings/app-settings';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import type { LiveHeader } from '../../offer-data/live/live-records';
import type { TicketService } from '../ticket-service';
import { BetGeniusMultibetBuilder } from './bet-genius-multibet-builder';
import { ExefeedBetBuilder } from './exefeed-bet-builder';
import type { BuilderContext, LiveBetBuilder } from './live-bet-builder';

const ORIGIN = 'https://builder.example';

describe('LiveBetBuilder', () => {
  const messages = new Subject<FrameMessage>();
  const newTickets = new Subject<void>();
  const postMessage = vi.fn();
  const frame = Object.assign(new EventTarget(), {
    contentWindow: { postMessage },
  }) as unknown as HTMLIFrameElement;
  const ticket = { betBuilder: null as unknown, payin: 20 };
  const tickets = {
    saveTicketInProgress: false,
    getTicket: () => ticket,
    getBetBuilderNewTicketObservable: () => newTickets,
    saveTicket: vi.fn(() => (tickets.saveTicketInProgress = true)),
  };
  let context: BuilderContext;
  const isSameUser = vi.fn(() => Promise.resolve(true));

  const sendMessage = (message: unknown, origin = ORIGIN) => messages.next({ origin, message });
  const settled = () => new Promise((resolve) => setTimeout(resolve));
  const placeBet = (stake?: unknown) => ({ action: 'PlaceBet', body: { BetBuilder: { Stake: stake } } });
  const limits = (least?: number, most?: number) => {
    const values = { BET_MINIMALNA_UPLATA: least, BET_MAKSIMALNA_UPLATA: most };
    const set = Object.entries(values).filter(([, value]) => value !== undefined);
    TestBed.inject(AppSettings).parameterValueMap = Object.fromEntries(
      set.map(([name, value]) => [name, { value, level: '' }]),
    );
  };
  const matchOf = (externalId: string) => ({ externalId, matchCode: 7, sport: 'S' }) as LiveHeader;
  const opened: LiveBetBuilder[] = [];
  const open = <T extends LiveBetBuilder>(builder: T): T => {
    opened.push(builder);
    return builder;
  };
  const exefeed = () => open(new ExefeedBetBuilder(matchOf('BA_12345_1'), frame, context));
  const betGenius = () => open(new BetGeniusMultibetBuilder(matchOf('BG_987'), frame, context));

  beforeEach(() => {
    vi.clearAllMocks();
    tickets.saveTicketInProgress = false;
    TestBed.inject(AppSettings).icParams = {
      exeBetBuilderWithTicketMobileURL: `${ORIGIN}/combine`,
      'betGeniusMultibetWidget.url': `${ORIGIN}/\${fixtureId}?in=\${culture}`,
    };
    limits(20, 1000);
    context = {
      tickets: tickets as unknown as TicketService,
      frames: { getIFrameObservable: () => messages } as unknown as BuilderContext['frames'],
      parameters: TestBed.inject(ParameterUtils),
      language: () => 'ba',
      now: () => 99,
      isSameUser,
      isDesktop: false,
      currency: 'KM',
    };
  });

  afterEach(() => opened.splice(0).forEach((builder) => builder.dispose()));

  it('passes the match and the settings of the user in the address', () => {
    expect(exefeed().getUrl()).toBe(
      `${ORIGIN}/combine?eid=12345&clientID=clientId&sesionID=sessionId&language=bs&tmstmp=99` +
        '&minPayIn=20&maxPayIn=1000&currency=KM&device=MOBILE',
    );
    expect(betGenius().getUrl()).toBe(`${ORIGIN}/987?in=sr-BA`);
  });

  it('reloads the builder after every ticket, until it is closed', async () => {
    const builder = exefeed();
    const addresses: unknown[] = [];
    builder.getUrlAsObservable().subscribe((address) => addresses.push(address));
    newTickets.next();
    builder.dispose();
    newTickets.next();
    sendMessage(placeBet(100));
    await settled();
    expect([addresses.length, tickets.saveTicket.mock.calls.length]).toEqual([2, 0]);
  });

  it.each([undefined, 'https://'])('opens no builder if the address is %j', (address) => {
    TestBed.inject(AppSettings).icParams = { exeBetBuilderWithTicketMobileURL: address };
    expect([exefeed().getUrl(), betGenius().getUrl()]).toEqual([null, null]);
  });

  it.each([
    [20, true],
    ['1000', true],
    [19.9, false],
    [1000.1, false],
    [0, false],
    [undefined, false],
    ['much', false],
  ])('checks whether the stake %j is allowed: %s', async (stake, success) => {
    exefeed();
    sendMessage(placeBet(stake));
    await settled();
    expect(postMessage.mock.calls).toEqual([[{ success }, ORIGIN]]);
    expect(tickets.saveTicket).toHaveBeenCalledTimes(success ? 1 : 0);
  });

  it('allows any stake except 0 if the platform sets no limits', () => {
    limits();
    exefeed();
    for (const stake of [0, 1_000_000]) sendMessage(placeBet(stake));
    expect(postMessage.mock.calls.map(([{ success }]) => success)).toEqual([false, true]);
  });

  it('ignores other origins and unknown messages', async () => {
    exefeed();
    betGenius();
    for (const origin of ['https://builder.example.evil', 'http://builder.example', `${ORIGIN}:8443`]) {
      sendMessage(placeBet(100), origin);
    }
    for (const message of [null, 'PlaceBet', 5, { action: 'Other' }, { command: 'Other' }])
      sendMessage(message);
    await settled();
    expect([postMessage.mock.calls, tickets.saveTicket.mock.calls]).toEqual([[], []]);
  });

  it('pays in a bet only once, even if it is sent twice', async () => {
    exefeed();
    for (let i = 0; i < 2; i++) sendMessage(placeBet(100));
    await settled();
    expect(tickets.saveTicket.mock.calls).toEqual([[false, true, true, null, false, 'exefeed']]);
    const betBuilder = { matchCode: 7, provider: 'exefeed', payin: 100 };
    expect(ticket).toMatchObject({ payin: 20, betBuilder });
  });

  it('pays in a bet only once if it is sent again while the user is being confirmed', async () => {
    const { promise, resolve } = Promise.withResolvers<boolean>();
    isSameUser.mockReturnValueOnce(promise);
    exefeed();
    for (let i = 0; i < 2; i++) sendMessage(placeBet(100));
    await settled();
    tickets.saveTicketInProgress = false;
    resolve(true);
    await settled();
    expect(tickets.saveTicket).toHaveBeenCalledOnce();
  });

  it('ignores messages after a pay-in until the builder has reloaded', async () => {
    exefeed();
    newTickets.next();
    sendMessage(placeBet(100));
    await settled();
    expect(tickets.saveTicket).not.toHaveBeenCalled();
    frame.dispatchEvent(new Event('load'));
    sendMessage(placeBet(100));
    await settled();
    expect(tickets.saveTicket).toHaveBeenCalledOnce();
  });

  it('does not pay in a bet if another tab has just logged in another user', async () => {
    isSameUser.mockResolvedValueOnce(false);
    exefeed();
    sendMessage(placeBet(100));
    await settled();
    expect(tickets.saveTicket).not.toHaveBeenCalled();
  });

  it('asks for the stake until it is allowed, for one bet at a time', async () => {
    const builder = betGenius();
    const prompt = vi.fn().mockResolvedValueOnce(5).mockResolvedValueOnce(50);
    builder.setPayinPromptCallback(prompt);
    const bet = { command: 'addToBetslip', decimalPrice: 2.5 };
    for (let i = 0; i < 2; i++) sendMessage(bet);
    await vi.waitFor(() => expect(tickets.saveTicket).toHaveBeenCalledOnce());
    expect(prompt).toHaveBeenCalledTimes(2);
    const betBuilder = { betBuilderData: bet, provider: 'betgenius', payin: 50 };
    expect(ticket).toMatchObject({ payin: 20, betBuilder });
  });

  it('does not pay in if the user cancels, and then accepts the next bet', async () => {
    const builder = betGenius();
    const prompt = vi.fn().mockResolvedValue(null);
    builder.setPayinPromptCallback(prompt);
    sendMessage({ command: 'addToBetslip' });
    await vi.waitFor(() => expect(ticket.betBuilder).toBeNull());
    await Promise.resolve();
    sendMessage({ command: 'addToBetslip' });
    await vi.waitFor(() => expect(prompt).toHaveBeenCalledTimes(2));
    expect(tickets.saveTicket).not.toHaveBeenCalled();
  });
});
