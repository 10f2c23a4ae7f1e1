import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { type Observable, Subject, defer, of, throwError } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { ANA, BORIS } from '../../../testing/session-fixture';
import { NotificationService } from '../../account/notifications/notification-service';
import { UserPlayedTicketsService } from '../history/user-played-tickets-service';
import { UserService } from '../../account/user/user-service';
import { TicketHelperService } from '../../core/hubs/ticket-helper-service';
import { PlatformClock } from '../../core/requests/platform-clock';
import { AuthService } from '../../core/session/auth-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { UserInfoService } from '../../core/user/user-info-service';
import { type PrepayoutModalRequest, PrepayoutHelperService } from './prepayout-helper-service';

let notifications: Subject<unknown>;
/** Emits the platform's earlier notifications, each time they are read. */
let lastNotifications: Subject<readonly unknown[]>;
const submitPrePayoutRequest = vi.fn();
const isSameUser = vi.fn<AuthService['isSameUser']>();
const failedRequest = throwError(() => new Error('down'));
/** The platform's response when the ticket is looked up. */
let ticket: Observable<object>;
const parameters: Record<string, number> = {};
let flow: PrepayoutHelperService;
let events: string[];
let offers: PrepayoutModalRequest[];

beforeEach(() => {
  vi.useFakeTimers();
  delete parameters['B_PREPAYMENT_MIN_AUTHORIZATION_AMOUNT'];
  submitPrePayoutRequest.mockReset();
  isSameUser.mockReset().mockResolvedValue(true);
  vi.spyOn(console, 'warn').mockReturnValue();
  ticket = failedRequest;
  notifications = new Subject();
  lastNotifications = new Subject();
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: AuthService, useValue: { isSameUser } },
      { provide: UserService, useValue: { getTicketByUuid: () => ticket } },
      {
        provide: NotificationService,
        useValue: {
          getProcessedNotificationSubject: () => notifications,
          getLastNotifications: () => lastNotifications,
        },
      },
      {
        provide: ParameterUtils,
        useValue: {
          getParameterValue: (name: string) => parameters[name] ?? null,
          isIcParameterOn: () => true,
        },
      },
      {
        provide: UserPlayedTicketsService,
        useValue: { submitPrePayoutRequest, reloadPlayedTickets: () => events.push('reload') },
      },
    ],
  });
  events = [];
  offers = [];
  flow = TestBed.inject(PrepayoutHelperService);
  flow.loadingSubscribe().subscribe(({ status }) => events.push(status ? 'waits' : 'ends'));
  flow.ticketPrepayoutModalSubscribe().subscribe((offer) => offers.push(offer));
  TestBed.inject(TicketHelperService)
    .ticketAlertSubscribe()
    .subscribe(({ title, message, alertMark, prePayout }) => {
      expect(prePayout).toBe(true);
      events.push(`${alertMark} ${title}: ${message}`);
    });
});
afterEach(() => vi.useRealTimers());

/** Confirms the cash-out of a ticket. The returned functions respond to its request. */
async function cashOut(ticketUuid = 't') {
  const answer = new Subject<unknown>();
  submitPrePayoutRequest.mockReturnValueOnce(answer);
  const completion = flow.submitPrePayoutAlertHandlerInvoke({
    ticketUuid,
    proposedCashout: 400,
    prepaymentToken: 'k',
  });
  await vi.advanceTimersByTimeAsync(0);
  return {
    requestUuid: submitPrePayoutRequest.mock.lastCall![1] as string,
    lose: () => {
      answer.error(new Error('down'));
      return completion;
    },
    respond: (vudoResponseStatus: string, data: string | null = null, message = 'M') => {
      answer.next({ vudoResponseStatus, data, message });
      answer.complete();
      return completion;
    },
  };
}
const askOperator = async (ticketUuid?: string) => (await cashOut(ticketUuid)).respond('OK');
const notify = (notificationType: string, data: object = { ticketUuid: 't' }, body = 'Paid') =>
  notifications.next({ notificationType, data, body });
const TIMEOUT = 'warning global.ticket: nx_ticket.cashout.timeout';
const APPROVED = 'success global.ticket: prepayout.payout_please_wait';
const PAID = 'success global.ticket: Paid';
const CASHED_OUT = 'success global.ticket: prepayout.cashed_out';
const PAID_OUT = of({ ITicket: { prepayment: true } });

describe('response to the cash-out request', () => {
  it.each([
    ['OK', 'payout', 'success Cashout: M'],
    ['ERROR', 'payout', 'error Cashout: M'],
    ['ERROR', null, 'error Cashout: M'],
  ])('ends the cash-out: status %s, data %s', async (status, data, outcome) => {
    await (await cashOut()).respond(status, data);
    notify('PAYOUT');
    expect(events).toEqual(['waits', 'ends', outcome, 'reload']);
  });

  it('reports a payout if the request is refused because another tab has cashed out the ticket', async () => {
    ticket = PAID_OUT;
    await (await cashOut()).respond('ERROR');
    expect(events).toEqual(['waits', 'ends', 'success Cashout: prepayout.cashed_out', 'reload']);
  });

  it.each<[string, () => void, string[]]>([
    ['the ticket was paid out', () => (ticket = PAID_OUT), [CASHED_OUT, 'reload', 'ends']],
    ['the ticket was not paid out', () => (ticket = of({ ITicket: {} })), ['ends', TIMEOUT, 'reload']],
    ['the ticket cannot be looked up', () => undefined, ['ends', TIMEOUT, 'reload']],
    ['a notification reports the payout', () => notify('PAYOUT'), [PAID, 'reload', 'ends']],
    [
      'a notification reports only the approval',
      () => notify('PREPAYMENT_APPROVED'),
      [APPROVED, 'reload', 'ends'],
    ],
  ])('reports the outcome if the response is lost and %s', async (_, arrange, outcome) => {
    const { lose } = await cashOut();
    arrange();
    await lose();
    expect(events).toEqual(['waits', ...outcome]);
  });

  it('shows the offer of an operator even if the response is lost', async () => {
    parameters['B_PREPAYMENT_MIN_AUTHORIZATION_AMOUNT'] = 399;
    await (await cashOut()).lose();
    notify('PREPAYMENT_CONFIRM_REQUIRED', { ticketUuid: 't', proposedPayout: '380' });
    expect([offers.length, events]).toEqual([1, ['waits', 'ends']]);
  });
});

describe('decision on the cash-out', () => {
  it('reports the approval and then the payout, even if both arrive before the response', async () => {
    const { respond } = await cashOut();
    notify('PREPAYMENT_APPROVED');
    notify('PAYOUT');
    await respond('OK');
    expect(events.filter((text) => text.startsWith('success') || text.startsWith('warning'))).toEqual([
      APPROVED,
      PAID,
    ]);
    vi.advanceTimersByTime(60_000);
    expect(events).not.toContain(TIMEOUT);
  });

  it('shows an offer, whose numbers are sent as strings', async () => {
    const { respond, requestUuid } = await cashOut();
    await respond('OK');
    notify('PREPAYMENT_CONFIRM_REQUIRED', {
      prepaymentUuid: requestUuid,
      proposedPayout: '380.5',
      requestDeadline: '1700000000000',
    });
    expect(offers).toEqual([
      { ticketUuid: 't', prepaymentUuid: requestUuid, proposedPayout: 380.5, requestDeadline: 1700000000000 },
    ]);
    expect(events).toEqual(['waits', 'ends']);
    const close = (data?: object) => {
      events = [];
      flow.ticketPrepayoutModalHandlerInvoke({ ticketUuid: 't', data });
      return events.filter((text) => text !== 'ends');
    };
    expect(close({ message: 'Done', vudoResponseStatus: 'OK' })).toEqual([
      'success global.ticket: Done',
      'reload',
    ]);
    expect(close()).toEqual([TIMEOUT, 'reload']);
    ticket = PAID_OUT;
    expect(close()).toEqual([CASHED_OUT, 'reload']);
  });

  it.each([
    'PREPAYMENT_DENIED',
    'PREPAYMENT_EXPIRED',
    'PREPAYMENT_CONFIRM_DENIED',
    'PREPAYMENT_CONFIRM_EXPIRED',
  ])('shows a warning if the decision is %s', async (type) => {
    await askOperator();
    notify(type);
    expect(events).toEqual(['waits', TIMEOUT, 'ends']);
  });

  it('stops waiting if no notification arrives for half a minute', async () => {
    const { respond } = await cashOut();
    vi.advanceTimersByTime(29_000);
    await respond('OK');
    vi.advanceTimersByTime(29_000);
    notify('DEPOSIT', {});
    vi.advanceTimersByTime(29_000);
    expect(events).toEqual(['waits']);
    vi.advanceTimersByTime(1000);
    expect(events).toEqual(['waits', 'ends', TIMEOUT, 'reload']);
  });

  it('looks up the payout on the ticket if there was no notification', async () => {
    await askOperator();
    ticket = PAID_OUT;
    vi.advanceTimersByTime(30_000);
    expect(events).toEqual(['waits', CASHED_OUT, 'reload', 'ends']);
  });

  it('assigns decisions to the right ticket if two are cashed out at the same time', async () => {
    await askOperator('a');
    notify('PREPAYMENT_APPROVED', { ticketUuid: 'a' });
    await askOperator('b');
    notify('PREPAYMENT_CONFIRM_REQUIRED', { ticketUuid: 'b', proposedPayout: '1', requestDeadline: '2' });
    expect(offers).toHaveLength(1);
    notify('PAYOUT', { ticketUuid: 'a' });
    expect(events.filter((text) => text === PAID)).toHaveLength(1);
  });
});

it.each<[string, (request: Awaited<ReturnType<typeof cashOut>>) => unknown]>([
  ['the response', () => undefined],
  ['the decision', ({ respond }) => respond('OK')],
])('shows nothing to another user who logs in before %s', async (_, begin) => {
  const users = TestBed.inject(UserInfoService).iUserInfoData;
  users.next(ANA);
  const request = await cashOut();
  await begin(request);
  users.next(BORIS);
  await request.respond('ERROR');
  notify('PAYOUT');
  vi.advanceTimersByTime(60_000);
  expect(events).toEqual(['waits', 'ends']);
});

it('sends nothing if another tab has just logged in another user, and unblocks the screen for them', async () => {
  const users = TestBed.inject(UserInfoService).iUserInfoData;
  users.next(ANA);
  isSameUser.mockImplementation(async () => {
    users.next(BORIS);
    return false;
  });
  const request = vi.fn(() => failedRequest);
  submitPrePayoutRequest.mockReturnValue(defer(request));
  ticket = defer(request);
  await flow.submitPrePayoutAlertHandlerInvoke({
    ticketUuid: 't',
    proposedCashout: 400,
    prepaymentToken: 'k',
  });
  vi.advanceTimersByTime(60_000);
  expect(request).not.toHaveBeenCalled();
  expect(events).toEqual(['waits', 'ends']);
});

describe('missed offers', () => {
  const offer = (ticketUuid: string, seconds = 20) => {
    const requestDeadline = String(Date.now() + 1000 * seconds);
    const data = { ticketUuid, prepaymentUuid: `p-${ticketUuid}`, proposedPayout: '380', requestDeadline };
    return { notificationType: 'PREPAYMENT_CONFIRM_REQUIRED', createdTime: 1, data };
  };
  const answer = (notificationType: string, ticketUuid: string, createdTime = 2) => ({
    notificationType,
    createdTime,
    data: { ticketUuid },
  });

  it('shows an offer after a restart unless it has expired or was answered', () => {
    lastNotifications.next([
      answer('PAYOUT', 'paid'),
      answer('PREPAYMENT_CONFIRM_DENIED', 'refused'),
      answer('BET', 'open', 0),
      ...['paid', 'refused', 'open'].map((uuid) => offer(uuid)),
      offer('late', -1),
    ]);
    expect(offers).toMatchObject([{ ticketUuid: 'open', prepaymentUuid: 'p-open', proposedPayout: 380 }]);
    expect(events).toEqual([]);
  });

  it('checks the deadline against the platform’s time if the device’s clock is ahead', () => {
    const missed = [offer('open'), offer('late', -1)];
    const platformTime = Date.now();
    vi.setSystemTime(platformTime + 3_600_000);
    TestBed.inject(PlatformClock).update(platformTime);
    lastNotifications.next(missed);
    expect(offers.map(({ ticketUuid }) => ticketUuid)).toEqual(['open']);
  });

  it('stops waiting for a decision when the offer for this ticket is found', async () => {
    await askOperator();
    lastNotifications.next([offer('t')]);
    vi.advanceTimersByTime(60_000);
    expect([offers[0]?.ticketUuid, events]).toEqual(['t', ['waits', 'ends']]);
  });
});

it('requires the approval of an operator only above the configured amount', () => {
  expect(flow.useAuthForAutoPrePayout(1000)).toBe(false);
  parameters['B_PREPAYMENT_MIN_AUTHORIZATION_AMOUNT'] = 500;
  expect([undefined, 500, 500.01].map((amount) => flow.useAuthForAutoPrePayout(amount))).toEqual([
    false,
    false,
    true,
  ]);
});
