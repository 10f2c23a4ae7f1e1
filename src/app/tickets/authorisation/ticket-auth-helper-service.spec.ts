/*
 * Tests how `TicketAuthHelperService` waits for an operator's decision and what it then reports.
 * Notifications, the timeout setting and the status request are faked, while the alert hub and the
 * user data are real. Everything the service publishes is written as text to one list, `events`,
 * so the tests check the order across different streams as well as the content. Time is faked too,
 * so a wait passes only when a test advances the clock.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { type Observable, Subject, of, throwError } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ANA, BORIS } from '../../../testing/session-fixture';
import { NotificationService } from '../../account/notifications/notification-service';
import { TicketHelperService } from '../../core/hubs/ticket-helper-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { UserInfoService } from '../../core/user/user-info-service';
import { TicketAuthHelperService } from './ticket-auth-helper-service';
import { TicketAuthService } from './ticket-auth-service';

const notifications = new Subject<unknown>();
/**
 * Answers with a ticket list in which only the second entry, the changed ticket, is read. The
 * tests can therefore put an empty object first.
 */
const getTicketAuthByUuid = vi.fn<(uuid: string) => Observable<unknown>>();
let flow: TicketAuthHelperService;
let events: string[];

beforeEach(() => {
  vi.useFakeTimers();
  // By default there is no ticket, so reading the status gives no decision and the service goes on
  // waiting for a notification.
  getTicketAuthByUuid.mockReset().mockReturnValue(of({ ITicketList: null }));
  // The fake settings return 45 for every name, which gives the wait of 45 seconds that the timing
  // tests rely on.
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: NotificationService, useValue: { getProcessedNotificationSubject: () => notifications } },
      { provide: ParameterUtils, useValue: { getParameterValue: () => 45 } },
      { provide: TicketAuthService, useValue: { getTicketAuthByUuid } },
    ],
  });
  events = [];
  flow = TestBed.inject(TicketAuthHelperService);
  flow.loadingSubscribe().subscribe(({ status }) => events.push(status ? 'waits' : 'ends'));
  // This subscription is needed for more than recording: the service drops an offer of new terms
  // if nobody listens for it.
  flow.ticketAuthModalSubscribe().subscribe(({ ticketUuid }) => events.push(`changes of ${ticketUuid}`));
  flow.getAuthTicketConfirmedObservable().subscribe((uuid) => events.push(`slip of ${uuid} is done`));
  // An alert is recorded as mark, message and number of buttons, with 0 if no buttons were passed.
  // No translations are loaded, so the message is the translation key.
  TestBed.inject(TicketHelperService)
    .ticketAlertSubscribe()
    .subscribe(({ message, alertMark, alertButtons }) =>
      events.push(`${alertMark} ${message} ${alertButtons?.length ?? 0}`),
    );
});
afterEach(() => vi.useRealTimers());

/**
 * The default status '0' turns `PAYIN_DENIED` into an offer of other terms. Tests that want a real
 * denial must pass another status.
 */
const notify = (notificationType: string, ticketUuid = 't', authTicketStatus = '0') =>
  notifications.next({ notificationType, data: { ticketUuid, authTicketStatus } });

it.each([
  ['BET', '1', ['success ticket.successfully_saved 2', 'slip of t is done']],
  ['PAYIN_DENIED', '1', ['error user-notification-bet-positive 2', 'slip of t is done']],
  ['PAYIN_DENIED_TRY_AGAIN', '2', ['error user-notification-bet-positive 2', 'slip of t is done']],
  ['PAYIN_DENIED', '0', ['changes of t']],
  ['TICKET_ACCEPTED_WITH_CHANGES', '0', ['changes of t', 'slip of t is done']],
])('reports the operator’s decision: %s with status %s', (type, state, outcome) => {
  flow.handleAuthorizationRequired('t', false);
  // Must be ignored: with status '1' this type is neither an offer nor a final decision.
  notify('TICKET_ACCEPTED_WITH_CHANGES', 't', '1');
  // A decision on another ticket must not end this wait.
  notify(type, 'another');
  notify(type, 't', state);
  // The same decision again must add nothing, because the wait ends with the first one.
  notify(type, 't', state);
  expect(events).toEqual(['waits', 'ends', ...outcome]);
});

it('waits while notifications keep arriving, then reads the status once', () => {
  getTicketAuthByUuid.mockReturnValue(of({ ITicketList: [{}, { authStatusType: 0 }] }));
  flow.handleAuthorizationRequired('t', true);
  // The unrelated notification after 44 seconds restarts the 45 seconds. After 88 seconds the
  // service still waits, and one more second ends it.
  vi.advanceTimersByTime(44_000);
  notify('DEPOSIT');
  vi.advanceTimersByTime(44_000);
  expect(events).toEqual(['waits']);
  vi.advanceTimersByTime(1000);
  // Only one button, because a bet from a bet builder can't be copied.
  expect(events).toEqual(['waits', 'ends', 'warning nx_ticket.authorization.timeout 1']);
  // The wait is over, so even a real decision is no longer reported.
  notify('BET');
  expect(events).toHaveLength(3);
});

it('shows nothing to another user who logs in while the operator decides', () => {
  const users = TestBed.inject(UserInfoService).iUserInfoData;
  users.next(ANA);
  flow.handleAuthorizationRequired('t', false);
  users.next(BORIS);
  // Twice the length of the wait, to show that the timeout was cancelled along with it and raises
  // no alert for the second user.
  vi.advanceTimersByTime(90_000);
  expect([events, flow.isWaitingFor('t')]).toEqual([['waits', 'ends'], false]);
});

it('waits for each ticket separately, and only once', () => {
  // The second 'b' is ignored while the first is still waiting, hence two ends and not three.
  for (const ticket of ['a', 'b', 'b']) flow.handleAuthorizationRequired(ticket, false);
  notify('BET', 'b');
  expect(events.filter((text) => text.startsWith('slip'))).toEqual(['slip of b is done']);
  notify('BET', 'a');
  expect(events.filter((text) => text === 'ends')).toHaveLength(2);
});

it.each([
  [{ authStatusType: 1, authTicketStatus: 1 }, ['success ticket.successfully_saved 2', 'slip of t is done']],
  [{ authStatusType: 5 }, ['error user-notification-bet-positive 2', 'slip of t is done']],
  [{ authStatusType: 6, authTicketStatus: 0 }, ['changes of t', 'slip of t is done']],
])('reports a decision that was made before the wait started: %j', (changed, outcome) => {
  getTicketAuthByUuid.mockReturnValue(of({ ITicketList: [{}, changed] }));
  flow.handleAuthorizationRequired('t', false);
  // The status was read synchronously and has already ended the wait, so this notification must
  // change nothing.
  notify('BET');
  expect(events).toEqual(['waits', 'ends', ...outcome]);
});

/**
 * These end in 0 because the tests that use them either pass no buttons.
 */
const REFUSED = 'error user-notification-bet-positive 0';
const UNKNOWN = 'warning nx_ticket.authorization.timeout 0';

// Here nobody was waiting, so there is no 'waits' or 'ends'. Unlike after a wait, only an accepted
// ticket clears the slip, and it does so before the alert. Type 9 has no meaning in `outcomeOf`,
// which gives the unknown result.
it.each<[object, ...string[]]>([
  [{ authStatusType: 1, authTicketStatus: 1 }, 'slip of t is done', 'success ticket.successfully_saved 0'],
  [{ authStatusType: 1, authTicketStatus: 2 }, REFUSED],
  [{ authStatusType: 5 }, REFUSED],
  [{ authStatusType: 6, authTicketStatus: 2, approvedByIUser: true }, REFUSED],
  [{ authStatusType: 6, authTicketStatus: 2 }, REFUSED],
  [{ authStatusType: 6, authTicketStatus: 0 }, 'changes of t'],
  [{ authStatusType: 9 }, UNKNOWN],
])('reports the status %j', (changed, ...outcome) => {
  getTicketAuthByUuid.mockReturnValue(of({ ITicketList: [{}, changed] }));
  flow.getAndProcessTicketAuthByUuid('t', false);
  expect(events).toEqual(outcome);
});

it.each([
  ['fails', throwError(() => new Error('down'))],
  ['returns no ticket', of({ ITicketList: null })],
])('reports an unknown result if reading the status %s', (_, answer) => {
  getTicketAuthByUuid.mockReturnValue(answer);
  flow.getAndProcessTicketAuthByUuid('t', false);
  expect(events).toEqual([UNKNOWN]);
});

it('reports the result of the user’s answer to the changed terms', () => {
  const answer = (data: object) =>
    flow.ticketAuthModalHandlerInvoke({ dataReturned: { data }, isBetBuilder: false, ticketUuid: 't' });
  answer({ message: 'Paid in', vudoResponseStatus: 'OK' });
  answer({ message: 'Too late', vudoResponseStatus: 'ERROR' });
  // Without a message the answer can't be shown, so the service reads the status instead. The
  // default fake has no ticket, hence the warning.
  answer({ vudoResponseStatus: 'OK' });
  expect(events).toEqual([
    'success Paid in 2',
    'slip of t is done',
    'error Too late 2',
    'warning nx_ticket.authorization.timeout 2',
  ]);
});
