import { TestBed } from '@angular/core/testing';
import type { HttpTestingController, TestRequest } from '@angular/common/http/testing';
import { EMPTY, Subject } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { ANA, BORIS, setUpSession, settled } from '../../../testing/session-fixture';
import { prematchTip } from '../../../testing/slip-fixture';
import { NotificationService } from '../../account/notifications/notification-service';
import type { UserNotification } from '../../account/notifications/user-notification';
import type { Gift } from '../../account/promotions/gift';
import { type TicketAlertMessage, TicketHelperService } from '../../core/hubs/ticket-helper-service';
import { FilterParameters } from '../../core/offer/filter-parameters';
import { AuthStateService } from '../../core/session/auth-state-service';
import { HttpCancelService } from '../../core/session/http-cancel-service';
import { AppSettings } from '../../core/settings/app-settings';
import { UserInfoService } from '../../core/user/user-info-service';
import { FilterParamsService } from '../../offer-data/filters/filter-params-service';
import { TicketAuthHelperService } from '../authorisation/ticket-auth-helper-service';
import { TicketDrafts } from '../ticket-drafts';
import { TicketService } from '../ticket-service';

const KICK_OFF = { match: { kickOffTime: Date.now() + 3_600_000 } };

describe('PayInService', () => {
  let platform: HttpTestingController;
  let notifications: Subject<Partial<UserNotification>>;
  let alerts: TicketAlertMessage[];

  /** Restarts the client and keeps what is stored on the device. */
  const start = async ({ isShown = true } = {}) => {
    TestBed.resetTestingModule();
    alerts = [];
    notifications = new Subject();
    const news = { getProcessedNotificationSubject: () => notifications, getLastNotifications: () => EMPTY };
    TestBed.configureTestingModule({
      providers: [
        { provide: FilterParameters, useExisting: FilterParamsService },
        { provide: NotificationService, useValue: news },
      ],
    });
    const session = setUpSession();
    platform = session.platform;
    const parameters = { VUDO_DEFAULT_PAYIN: 100, B_VALUTA: 'din' };
    session.settings.parameterValueMap = Object.fromEntries(
      Object.entries(parameters).map(([name, value]) => [name, { value, level: 'ROOT' }]),
    );
    session.settings.icParams = { draftTicketsCount: '2' };
    TestBed.inject(AuthStateService).setToken('token', null, null, null);
    await session.userInfo.saveIUserInfo(ANA as never);
    const tickets = TestBed.inject(TicketService);
    if (isShown) showAlerts();
    await settled();
    return tickets;
  };

  const showAlerts = () => {
    const hub = TestBed.inject(TicketHelperService);
    hub.ticketAlertSubscribe().subscribe((alert) => {
      alerts.push(alert);
      hub.ticketAlertHandlerInvoke();
    });
  };

  beforeEach(() => vi.spyOn(console, 'warn').mockReturnValue());

  const tap = (match: number) =>
    TestBed.inject(TicketDrafts).processor.addPrematchTip(...prematchTip(match, 10, 2, KICK_OFF), true);
  const matchesOn = (draft: number) =>
    TestBed.inject(TicketDrafts)
      .all[draft]!.getTicket()
      .getMatchesAsArray()
      .map(({ code }) => code);
  const pay = () => TestBed.inject(TicketService).saveTicket(false, false, false);
  const sent = (path = '/saveTicketForUser.json') => platform.expectOne(({ url }) => url.includes(path));
  const ticketIn = ({ request }: TestRequest, field = 'tjson') =>
    JSON.parse(new URLSearchParams(request.serializeBody() as string).get(field)!);
  const uuidIn = (request: TestRequest, field?: string): string => ticketIn(request, field).uuid;
  const failRequest = (request: TestRequest) => request.error(new ProgressEvent('error'));
  /** Pays in a bet from a bet builder. */
  const build = (price: number, payin = 500) => {
    const tickets = TestBed.inject(TicketService);
    const betBuilderData = { price, selections: [3, 4] };
    tickets.getTicket().betBuilder = { betBuilderData, matchCode: 9, provider: 'betgenius', payin };
    tickets.saveTicket(false, true, true, null, false, 'betgenius');
    return sent();
  };
  const messages = () => alerts.map(({ alertMark, message }) => `${alertMark}: ${message}`);

  it('sends the slip only once if the user taps twice, and clears it when the bet is accepted', async () => {
    await start();
    tap(1);
    pay();
    pay();
    const request = sent();
    const fields = new URLSearchParams(request.request.serializeBody() as string);
    expect([...fields.keys()]).toEqual(['tjson', 'c', 'freeBet', 'expressTicketEnable']);
    expect(JSON.parse(fields.get('tjson')!)).toMatchObject({ payin: 100, apiVersion: 'v3', giftUuid: null });
    tap(2);
    request.flush({ payInResponse: 'accepted', message: 'Good luck', ticket: { code: 'A1' } });
    expect(messages()).toEqual(['success: Good luck']);
    expect([matchesOn(0), TestBed.inject(TicketService).saveTicketInProgress]).toEqual([[], false]);
  });

  it('applies the response to the draft that was paid in, even if another draft is shown by then', async () => {
    const tickets = await start();
    tap(1);
    pay();
    tickets.changeActiveTicket(1);
    sent().flush({ payInResponse: 'ACCEPTED' });
    tap(2);
    expect([matchesOn(0), matchesOn(1)]).toEqual([[], [2]]);

    tickets.changeActiveTicket(0);
    tap(3);
    pay();
    const request = sent();
    const uuid = uuidIn(request);
    request.flush({ payInResponse: 'AUTHORIZATION_REQUIRED' });
    tickets.changeActiveTicket(1);
    notifications.next({ notificationType: 'BET', data: { ticketUuid: uuid } });
    expect([matchesOn(0), matchesOn(1)]).toEqual([[], [2]]);

    alerts[0]!.alertButtons!.forEach((button) => typeof button === 'object' && button.handler?.());
    expect([matchesOn(0), matchesOn(1), tickets.getActiveTicketIndex()]).toEqual([[3], [2], 0]);
  });

  it.each<[string, object, string]>([
    [
      'message with amounts',
      { messageCode: 1019, message: 'From 500 to 50', messageParams: ['500', '50'] },
      'From 500.00 RSD to 50 RSD',
    ],
    [
      'message with the amounts in reverse order',
      { messageCode: 1019, message: 'At most 50, not 500', messageParams: ['500', '50'] },
      'At most 50 RSD, not 500.00 RSD',
    ],
    [
      'message in which the first amount is also a part of the second one',
      { messageCode: 1019, message: 'At most 500, at least 50', messageParams: ['50', '500'] },
      'At most 500 RSD, at least 50.00 RSD',
    ],
    [
      'message about a match',
      { messageCode: 10336, message: 'Match 7 of 7', messageParams: ['', '7'] },
      'Match A &lt;b&gt; - B of 7',
    ],
    [
      'message about a match that is not on the slip',
      { messageCode: 10336, message: 'Match 8', messageParams: ['', '8'] },
      'Match 8',
    ],
    [
      'refusal of a match that is not on the slip',
      { message: 'No', transactionErrorMessages: { 8: [{ message: 'Closed', messageCode: 1 }], 7: [] } },
      'No',
    ],
  ])('shows why the slip was refused and keeps it: %s', async (_, answer, text) => {
    await start();
    TestBed.inject(AppSettings).ccyForDisplay = 'RSD';
    const match = { ...KICK_OFF.match, home: 'A <b>' };
    TestBed.inject(TicketDrafts).processor.addPrematchTip(...prematchTip(7, 10, 2, { match }), true);
    pay();
    sent().flush({ payInResponse: 'REFUSED', ...answer });
    expect([messages(), matchesOn(0)]).toEqual([[`error: ${text}`], [7]]);
  });

  it('shows refusals of single matches next to them, and scrolls to the first one', async () => {
    const tickets = await start();
    const shown: number[] = [];
    tickets.getScrollToTicketMatchSubjectObservable().subscribe((code) => shown.push(code));
    [1, 2].forEach(tap);
    pay();
    tickets.changeActiveTicket(1);
    const message = { message: 'The odd has changed', messageCode: 1001 };
    sent().flush({ payInResponse: 'REFUSED', transactionErrorMessages: { 2: [message] } });
    expect(tickets.getMatchFromTicket(2)!.messages).toEqual([message]);
    expect([shown, alerts, tickets.saveTicketInProgress]).toEqual([[2], [], false]);
  });

  it('looks up the ticket if the response is lost, and clears the slip if it was accepted', async () => {
    await start();
    tap(1);
    pay();
    const request = sent();
    failRequest(request);
    sent(`/getTicketByUuid/${uuidIn(request)}.json`).flush({ ITicket: { code: 'A1', pTicketStatusSort: 0 } });
    expect([messages(), matchesOn(0)]).toEqual([['success: ticket.successfully_saved'], []]);
  });

  it('sends the same bet with the same uuid until its result is known', async () => {
    await start();
    tap(1);
    pay();
    const first = sent();
    failRequest(first);
    failRequest(sent('/getTicketByUuid/'));
    expect([messages(), matchesOn(0)]).toEqual([['warning: nx_ticket.authorization.timeout'], [1]]);

    pay();
    const retry = sent();
    expect(uuidIn(retry)).toBe(uuidIn(first));
    retry.flush({ payInResponse: 'REFUSED', message: 'No' });
    pay();
    const newBet = sent();
    expect(uuidIn(newBet)).not.toBe(uuidIn(first));
    failRequest(newBet);
    sent('/getTicketByUuid/').flush({ ITicket: null });
    sent('/getTicketAuthByUuid/').flush({});
    tap(2);
    pay();
    expect(uuidIn(sent())).not.toBe(uuidIn(newBet));
  });

  it.each([
    ['an empty response', null],
    ['an empty object', {}],
    ['a gateway error', { status: 503, message: 'Try again' }],
  ])('treats %s as a lost response', async (_, answer) => {
    const tickets = await start();
    tap(1);
    pay();
    const first = sent();
    first.flush(answer);
    sent('/getTicketByUuid/').flush(answer);
    if (answer) sent('/getTicketAuthByUuid/').flush(answer);
    expect(messages()).toEqual(['warning: nx_ticket.authorization.timeout']);
    pay();
    const retry = sent();
    expect(uuidIn(retry)).toBe(uuidIn(first));
    retry.flush({ payInResponse: 'ACCEPTED' });

    tap(2);
    tickets.saveExpressTicket();
    sent('/saveTicketAsyncBet.json').flush(answer);
    expect([messages().at(-1), matchesOn(0)]).toEqual(['warning: nx_ticket.authorization.timeout', [2]]);
  });

  it('reports that the bet of a cleared slip was accepted, and sends the same tips as a new bet', async () => {
    const tickets = await start();
    tap(1);
    pay();
    const first = sent();
    failRequest(first);
    failRequest(sent('/getTicketByUuid/'));
    tickets.newTicket();
    await settled();
    sent(`/getTicketByUuid/${uuidIn(first)}.json`).flush({ ITicket: { code: 'A1', pTicketStatusSort: 4 } });
    tap(1);
    await settled();
    expect([messages().at(-1), matchesOn(0)]).toEqual(['success: ticket.successfully_saved', [1]]);
    pay();
    expect(uuidIn(sent())).not.toBe(uuidIn(first));
  });

  it('pays in a bet from a bet builder without changing the unfinished slip, and retries it with the same uuid', async () => {
    const tickets = await start();
    [1, 2].forEach(tap);
    tickets.toggleSystem(true);
    tickets.getTicket().payin = 70;
    const refused = (request: TestRequest) => {
      request.flush({ payInResponse: 'REFUSED', message: 'No' });
      return request;
    };
    const first = build(2.5);
    expect(ticketIn(first, 'bgm')).toMatchObject({ payin: 500, matchCode: 9, provider: 'betgenius' });
    failRequest(first);
    failRequest(sent('/getTicketByUuid/'));
    const bets = [first, refused(build(2.4)), refused(build(2.4)), refused(build(2.4, 600))];
    const uuids = bets.map((request) => uuidIn(request, 'bgm'));
    expect(uuids.map((uuid) => uuids.indexOf(uuid))).toEqual([0, 0, 2, 3]);
    expect([matchesOn(0), tickets.getTicket().payin, tickets.hasEmptyHits()]).toEqual([[1, 2], 70, true]);
  });

  it('gives a rebuilt bet the same uuid after a restart while its result is unknown', async () => {
    await start();
    const first = build(2.5);
    await start();
    failRequest(sent('/getTicketByUuid/'));
    expect(uuidIn(build(2.4), 'bgm')).toBe(uuidIn(first, 'bgm'));
  });

  it('gives a bet the same uuid in every tab, even if the tabs know nothing of each other', async () => {
    await start();
    tap(1);
    pay();
    const uuid = uuidIn(sent());
    localStorage.removeItem('korvan/sent-bets');
    await start();
    pay();
    const retry = sent();
    expect(uuidIn(retry)).toBe(uuid);

    retry.flush({ payInResponse: 'REFUSED', message: 'No' });
    const others = [];
    for (let tab = 0; tab < 2; tab++) {
      await start();
      pay();
      others.push(uuidIn(sent()));
    }
    expect([others[0] === uuid, others[0] === others[1]]).toEqual([false, true]);
  });

  it('takes over changes from another tab when the pay-in has ended', async () => {
    const tickets = await start();
    tap(1);
    pay();
    const request = sent();
    const emptied = { lastUpdateTmstmp: Date.now() + 1, systems: [] };
    localStorage.setItem('korvan/ticket', JSON.stringify(emptied));
    window.dispatchEvent(new StorageEvent('storage', { key: 'korvan/ticket' }));
    await settled();
    expect(matchesOn(0)).toEqual([1]);
    failRequest(request);
    failRequest(sent('/getTicketByUuid/'));
    await settled();
    expect([matchesOn(0), tickets.saveTicketInProgress]).toEqual([[], false]);
  });

  it('reports that the device is offline only if the bet was not sent', async () => {
    vi.spyOn(navigator, 'onLine', 'get').mockReturnValueOnce(false).mockReturnValueOnce(false);
    await start();
    tap(1);
    pay();
    failRequest(sent('/getTicketByUuid/'));
    platform.expectNone(({ url }) => url.includes('/saveTicketForUser.json'));
    expect([messages(), matchesOn(0)]).toEqual([['warning: ticket.offline'], [1]]);

    pay();
    sent('/getTicketByUuid/').flush({ ITicket: null });
    failRequest(sent());
    failRequest(sent('/getTicketByUuid/'));
    expect(messages()[1]).toBe('warning: nx_ticket.authorization.timeout');
  });

  it('does not send the bet if another user logs in while the connection is checked', async () => {
    vi.spyOn(navigator, 'onLine', 'get').mockReturnValueOnce(false);
    const tickets = await start();
    tap(1);
    pay();
    await TestBed.inject(UserInfoService).saveIUserInfo(BORIS as never);
    sent('/getTicketByUuid/').flush({ ITicket: null });
    platform.expectNone(({ url }) => url.includes('/saveTicketForUser.json'));
    expect([messages(), tickets.saveTicketInProgress]).toEqual([[], false]);
  });

  it('does not charge the user for a stake that came from a gift which is no longer valid', async () => {
    const tickets = await start();
    tap(1);
    pay();
    const first = sent();
    failRequest(first);
    failRequest(sent('/getTicketByUuid/'));
    tickets.getTicket().giftUuid = 'used';
    pay();
    const retry = sent();
    expect(ticketIn(retry)).toMatchObject({ uuid: uuidIn(first), giftUuid: 'used' });
    retry.flush({ payInResponse: 'REFUSED', message: 'No' });

    tickets.payInChange(300, { uuid: 'used' } as Gift);
    pay();
    expect(messages().at(-1)).toBe('warning: ticket.enter_PayIn_message');
    tickets.payInChange(300);
    pay();
    expect(ticketIn(sent())).toMatchObject({ payin: 300, giftUuid: null });
  });

  it('sends an express ticket without the gift of the ticket that it was copied from', async () => {
    await start();
    tap(1);
    const drafts = TestBed.inject(TicketDrafts);
    drafts.processor.getTicket().giftUuid = 'spent';
    TestBed.inject(TicketService).saveExpressTicket();
    const request = sent('/saveTicketAsyncBet.json');
    const fields = new URLSearchParams(request.request.serializeBody() as string);
    expect([fields.get('expressTicketEnable'), JSON.parse(fields.get('tjson')!).giftUuid]).toEqual([
      'true',
      null,
    ]);
    request.flush({ payInResponse: 'ACCEPTED', expressTicket: true, ticket: { code: 'E1' } });
    await settled();
    expect([matchesOn(0), drafts.saveTicketInProgress]).toEqual([[], false]);
  });

  it('does not reuse the uuid of a bet that another user has sent', async () => {
    await start();
    tap(1);
    pay();
    const first = sent();
    failRequest(first);
    failRequest(sent('/getTicketByUuid/'));
    await TestBed.inject(UserInfoService).saveIUserInfo(BORIS as never);
    pay();
    expect(uuidIn(sent())).not.toBe(uuidIn(first));
  });

  it.each([
    ['another user logs in', BORIS],
    ['the user is logged out', null],
  ])('shows the result only to the user who sent the bet, even if %s meanwhile', async (_, other) => {
    const tickets = await start();
    const users = TestBed.inject(UserInfoService);
    tap(1);
    pay();
    const request = sent();
    await users.saveIUserInfo(other as never);
    request.flush({ payInResponse: 'ACCEPTED', message: 'Paid' });
    expect([tickets.saveTicketInProgress, messages()]).toEqual([false, []]);

    await users.saveIUserInfo(ANA as never);
    document.dispatchEvent(new Event('visibilitychange'));
    await settled();
    sent(`/getTicketByUuid/${uuidIn(request)}.json`).flush({ ITicket: { code: 'A1', pTicketStatusSort: 0 } });
    await settled();
    expect([messages(), matchesOn(0)]).toEqual([['success: ticket.successfully_saved'], []]);
  });

  it('keeps the uuid of a bet while the user can still accept the changed terms', async () => {
    await start();
    tap(1);
    const uuids = [];
    for (const state of ['0', '1', '1']) {
      pay();
      const request = sent();
      uuids.push(uuidIn(request));
      request.flush({ payInResponse: 'AUTHORIZATION_REQUIRED' });
      const data = { ticketUuid: uuids.at(-1)!, authTicketStatus: state };
      notifications.next({ notificationType: 'PAYIN_DENIED', data });
      TestBed.inject(TicketHelperService).sendCopyTicket();
    }
    expect([uuids[0] === uuids[1], uuids[1] === uuids[2]]).toEqual([true, false]);
  });

  it('does not look up a ticket again after the time to accept its changed terms has expired', async () => {
    await start();
    const authorisation = TestBed.inject(TicketAuthHelperService);
    authorisation.ticketAuthModalSubscribe().subscribe();
    tap(1);
    pay();
    const request = sent();
    const ticketUuid = uuidIn(request);
    request.flush({ payInResponse: 'AUTHORIZATION_REQUIRED' });
    const terms = { notificationType: 'TICKET_ACCEPTED_WITH_CHANGES', data: { ticketUuid } } as const;
    notifications.next(terms);
    notifications.next({ ...terms, notificationType: 'TICKET_CONFIRM_TIMEOUT' });
    authorisation.ticketAuthModalHandlerInvoke({
      dataReturned: { data: null },
      isBetBuilder: false,
      ticketUuid,
    });
    document.dispatchEvent(new Event('visibilitychange'));
    await settled();
    platform.expectNone(({ url }) => url.includes('/getTicketByUuid/'));
  });

  it('treats a request that was cancelled by a login as a lost response', async () => {
    const tickets = await start();
    tap(1);
    pay();
    TestBed.inject(HttpCancelService).cancelPendingRequests();
    failRequest(sent('/getTicketByUuid/'));
    expect([tickets.saveTicketInProgress, matchesOn(0)]).toEqual([false, [1]]);
  });

  it('looks up the result of a sent slip after a restart', async () => {
    await start();
    tap(1);
    pay();
    const uuid = uuidIn(sent());
    await start();
    expect(matchesOn(0)).toEqual([1]);
    sent(`/getTicketByUuid/${uuid}.json`).flush({ ITicket: { code: 'A1', pTicketStatusSort: 0 } });
    await settled();
    expect([messages(), matchesOn(0)]).toEqual([['success: ticket.successfully_saved'], []]);
  });

  it('after a restart, shows the terms that the operator had proposed', async () => {
    await start();
    tap(1);
    pay();
    const uuid = uuidIn(sent());
    await start();
    const shown: string[] = [];
    TestBed.inject(TicketAuthHelperService)
      .ticketAuthModalSubscribe()
      .subscribe(({ ticketUuid }) => shown.push(ticketUuid));
    sent('/getTicketByUuid/').flush({ ITicket: null });
    await settled();
    const changed = { authStatusType: 6, authTicketStatus: 0 };
    sent(`/getTicketAuthByUuid/${uuid}.json`).flush({ ITicketList: [{}, changed] });
    await settled();
    expect([shown, messages(), matchesOn(0)]).toEqual([[uuid], [], [1]]);
  });

  it('clears the slip after a restart if an operator has accepted its ticket', async () => {
    await start();
    tap(1);
    pay();
    await start();
    failRequest(sent('/getTicketByUuid/'));
    await settled();
    sent('/getTicketAuthByUuid/').flush({ ITicketList: [{}, { authStatusType: 1 }] });
    await settled();
    expect([messages(), matchesOn(0)]).toEqual([['success: ticket.successfully_saved'], []]);
  });

  it('clears the slip of an accepted ticket at startup, and shows the message as soon as alerts can be shown', async () => {
    await start();
    tap(1);
    pay();
    const uuid = uuidIn(sent());
    await start({ isShown: false });
    sent(`/getTicketByUuid/${uuid}.json`).flush({ ITicket: { code: 'A1', pTicketStatusSort: 0 } });
    await settled();
    expect([messages(), matchesOn(0)]).toEqual([[], []]);
    showAlerts();
    expect(messages()).toEqual(['success: ticket.successfully_saved']);
  });

  it('clears the slip if its ticket is accepted after the client has stopped waiting', async () => {
    await start();
    tap(1);
    pay();
    const request = sent();
    failRequest(request);
    failRequest(sent('/getTicketByUuid/'));
    notifications.next({ notificationType: 'BET', data: { ticketUuid: uuidIn(request) } });
    expect(matchesOn(0)).toEqual([]);
  });

  it('reports a ticket that was accepted without a toast while reading its status failed', async () => {
    await start();
    tap(1);
    pay();
    const request = sent();
    failRequest(request);
    sent('/getTicketByUuid/').flush({ ITicket: null });
    notifications.next({ notificationType: 'BET', data: { ticketUuid: uuidIn(request) } });
    failRequest(sent('/getTicketAuthByUuid/'));
    document.dispatchEvent(new Event('visibilitychange'));
    await settled();
    sent('/getTicketByUuid/').flush({ ITicket: { code: 'A1', pTicketStatusSort: 0 } });
    await settled();
    expect([messages().at(-1), matchesOn(0)]).toEqual(['success: ticket.successfully_saved', []]);
  });

  it('reports a ticket that was accepted while the tab was hidden', async () => {
    await start();
    tap(1);
    pay();
    const request = sent();
    failRequest(request);
    failRequest(sent('/getTicketByUuid/'));
    const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
    notifications.next({ notificationType: 'BET', data: { ticketUuid: uuidIn(request) } });
    hidden.mockRestore();
    document.dispatchEvent(new Event('visibilitychange'));
    await settled();
    sent('/getTicketByUuid/').flush({ ITicket: { code: 'A1', pTicketStatusSort: 0 } });
    await settled();
    expect([messages().at(-1), matchesOn(0)]).toEqual(['success: ticket.successfully_saved', []]);
  });

  it.each([
    ['no stake', { payin: null }, 'ticket.enter_PayIn_message'],
    ['an unfinished system', { payin: 100 }, 'global.finishSystem'],
  ])('does not send a slip with %s', async (_, fields, message) => {
    const tickets = await start();
    [1, 2].forEach(tap);
    tickets.toggleSystem(true);
    Object.assign(tickets.getTicket(), fields);
    pay();
    expect(messages()).toEqual([`warning: ${message}`]);
  });
});
