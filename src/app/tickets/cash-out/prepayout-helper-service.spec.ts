import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { type Observable, Subject, defer, of, throwError } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { ANA, BORIS } from '../../../testing/session-fixture';
import { NotificationService } from '../../account/notifications/notification-service';
import { UserPlayedTicketsService } from '../history/user-played-tickets-service';
import { UserService } from '../../account/user/user-service';
import { TicketHelperService } from '../../core/hubs/ticket-alerts';
import { PlatformClock } from '../../core/requests/platform-clock';
import { AuthService } from '../../core/session/auth-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { UserInfoService } from '../../core/user/user-info-service';
import { type PrepayoutModalRequest, PrepayoutHelperService } from './prepayout-helper-service';

let notifications: Subject<unknown>;
/** What the platform has told before, each time that it is read. */
let remembered: Subject<readonly unknown[]>;
const submitPrePayoutRequest = vi.fn();
const keepsUser = vi.fn<AuthService['keepsUser']>();
const lost = throwError(() => new Error('down'));
/** What the platform answers when it is asked for the ticket. */
let ticket: Observable<object>;
const parameters: Record<string, number> = {};
let flow: PrepayoutHelperService;
let told: string[];
let offers: PrepayoutModalRequest[];

beforeEach(() => {
  vi.useFakeTimers();
  delete parameters['B_PREPAYMENT_MIN_AUTHORIZATION_AMOUNT'];
  submitPrePayoutRequest.mockReset();
  keepsUser.mockReset().mockResolvedValue(true);
  vi.spyOn(console, 'warn').mockReturnValue();
  ticket = lost;
  notifications = new Subject();
  remembered = new Subject();
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: AuthService, useValue: { keepsUser } },
      { provide: UserService, useValue: { getTicketByUuid: () => ticket } },
      {
        provide: NotificationService,
        useValue: {
          getProcessedNotificationSubject: () => notifications,
          getLastNotifications: () => remembered,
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
        useValue: { submitPrePayoutRequest, reloadPlayedTickets: () => told.push('reload') },
      },
    ],
  });
  told = [];
  offers = [];
  flow = TestBed.inject(PrepayoutHelperService);
  flow.loadingSubscribe().subscribe(({ status }) => told.push(status ? 'waits' : 'ends'));
  flow.ticketPrepayoutModalSubscribe().subscribe((offer) => offers.push(offer));
  TestBed.inject(TicketHelperService)
    .ticketAlertSubscribe()
    .subscribe(({ title, message, alertMark, prePayout }) => {
      expect(prePayout).toBe(true);
      told.push(`${alertMark} ${title}: ${message}`);
    });
});
afterEach(() => vi.useRealTimers());

/** Confirms the cash-out of a ticket; what is given back answers the request. */
async function cashOut(ticketUuid = 't') {
  const answer = new Subject<unknown>();
  submitPrePayoutRequest.mockReturnValueOnce(answer);
  const isAnswered = flow.submitPrePayoutAlertHandlerInvoke({
    ticketUuid,
    proposedCashout: 400,
    prepaymentToken: 'k',
  });
  await vi.advanceTimersByTimeAsync(0);
  return {
    requestUuid: submitPrePayoutRequest.mock.lastCall![1] as string,
    lose: () => {
      answer.error(new Error('down'));
      return isAnswered;
    },
    say: (vudoResponseStatus: string, data: string | null = null, message = 'M') => {
      answer.next({ vudoResponseStatus, data, message });
      answer.complete();
      return isAnswered;
    },
  };
}
const askOperator = async (ticketUuid?: string) => (await cashOut(ticketUuid)).say('OK');
const notify = (notificationType: string, data: object = { ticketUuid: 't' }, body = 'Paid') =>
  notifications.next({ notificationType, data, body });
const TIMEOUT = 'warning global.ticket: nx_ticket.cashout.timeout';
const APPROVED = 'success global.ticket: prepayout.payout_please_wait';
const PAID = 'success global.ticket: Paid';
const CASHED_OUT = 'success global.ticket: prepayout.cashed_out';
const PAID_OUT = of({ ITicket: { prepayment: true } });

describe('the answer to the request', () => {
  it.each([
    ['OK', 'payout', 'success Cashout: M'],
    ['ERROR', 'payout', 'error Cashout: M'],
    ['ERROR', null, 'error Cashout: M'],
  ])('ends the cash-out: %s %s', async (status, data, outcome) => {
    await (await cashOut()).say(status, data);
    notify('PAYOUT');
    expect(told).toEqual(['waits', 'ends', outcome, 'reload']);
  });

  it('is a refusal, as another tab has cashed the ticket out', async () => {
    ticket = PAID_OUT;
    await (await cashOut()).say('ERROR');
    expect(told).toEqual(['waits', 'ends', 'success Cashout: prepayout.cashed_out', 'reload']);
  });

  it.each<[string, () => void, string[]]>([
    ['the ticket says that the money has come', () => (ticket = PAID_OUT), [CASHED_OUT, 'reload', 'ends']],
    ['the ticket still stands', () => (ticket = of({ ITicket: {} })), ['ends', TIMEOUT, 'reload']],
    ['nobody knows', () => undefined, ['ends', TIMEOUT, 'reload']],
    ['the payout was notified', () => notify('PAYOUT'), [PAID, 'reload', 'ends']],
    ['only its approval was', () => notify('PREPAYMENT_APPROVED'), [APPROVED, 'reload', 'ends']],
  ])('is lost, and %s', async (_, arrange, outcome) => {
    const { lose } = await cashOut();
    arrange();
    await lose();
    expect(told).toEqual(['waits', ...outcome]);
  });

  it('is lost while an operator decides, whose offer still comes', async () => {
    parameters['B_PREPAYMENT_MIN_AUTHORIZATION_AMOUNT'] = 399;
    await (await cashOut()).lose();
    notify('PREPAYMENT_CONFIRM_REQUIRED', { ticketUuid: 't', proposedPayout: '380' });
    expect([offers.length, told]).toEqual([1, ['waits', 'ends']]);
  });
});

describe('the decision', () => {
  it('is the approval and then the payout, also when both overtake the answer', async () => {
    const { say } = await cashOut();
    notify('PREPAYMENT_APPROVED');
    notify('PAYOUT');
    await say('OK');
    expect(told.filter((text) => text.startsWith('success') || text.startsWith('warning'))).toEqual([
      APPROVED,
      PAID,
    ]);
    vi.advanceTimersByTime(60_000);
    expect(told).not.toContain(TIMEOUT);
  });

  it('can be an offer, whose numbers arrive as texts', async () => {
    const { say, requestUuid } = await cashOut();
    await say('OK');
    notify('PREPAYMENT_CONFIRM_REQUIRED', {
      prepaymentUuid: requestUuid,
      proposedPayout: '380.5',
      requestDeadline: '1700000000000',
    });
    expect(offers).toEqual([
      { ticketUuid: 't', prepaymentUuid: requestUuid, proposedPayout: 380.5, requestDeadline: 1700000000000 },
    ]);
    expect(told).toEqual(['waits', 'ends']);
    const close = (data?: object) => {
      told = [];
      flow.ticketPrepayoutModalHandlerInvoke({ ticketUuid: 't', data });
      return told.filter((text) => text !== 'ends');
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
  ])('can be a refusal: %s', async (type) => {
    await askOperator();
    notify(type);
    expect(told).toEqual(['waits', TIMEOUT, 'ends']);
  });

  it('is given up when the platform is silent for half a minute', async () => {
    const { say } = await cashOut();
    vi.advanceTimersByTime(29_000);
    await say('OK');
    vi.advanceTimersByTime(29_000);
    notify('DEPOSIT', {});
    vi.advanceTimersByTime(29_000);
    expect(told).toEqual(['waits']);
    vi.advanceTimersByTime(1000);
    expect(told).toEqual(['waits', 'ends', TIMEOUT, 'reload']);
  });

  it('is read from the ticket when nobody has told of it', async () => {
    await askOperator();
    ticket = PAID_OUT;
    vi.advanceTimersByTime(30_000);
    expect(told).toEqual(['waits', CASHED_OUT, 'reload', 'ends']);
  });

  it('goes to its own ticket when a second one is cashed out meanwhile', async () => {
    await askOperator('a');
    notify('PREPAYMENT_APPROVED', { ticketUuid: 'a' });
    await askOperator('b');
    notify('PREPAYMENT_CONFIRM_REQUIRED', { ticketUuid: 'b', proposedPayout: '1', requestDeadline: '2' });
    expect(offers).toHaveLength(1);
    notify('PAYOUT', { ticketUuid: 'a' });
    expect(told.filter((text) => text === PAID)).toHaveLength(1);
  });
});

it.each<[string, (request: Awaited<ReturnType<typeof cashOut>>) => unknown]>([
  ['its answer', () => undefined],
  ['the decision', ({ say }) => say('OK')],
])('tells nobody else who logs in before %s', async (_, begin) => {
  const users = TestBed.inject(UserInfoService).iUserInfoData;
  users.next(ANA);
  const request = await cashOut();
  await begin(request);
  users.next(BORIS);
  await request.say('ERROR');
  notify('PAYOUT');
  vi.advanceTimersByTime(60_000);
  expect(told).toEqual(['waits', 'ends']);
});

it('sends nothing for somebody else who has just logged in in another tab, and lets him go on', async () => {
  const users = TestBed.inject(UserInfoService).iUserInfoData;
  users.next(ANA);
  keepsUser.mockImplementation(async () => (users.next(BORIS), false));
  const request = vi.fn(() => lost);
  submitPrePayoutRequest.mockReturnValue(defer(request));
  ticket = defer(request);
  await flow.submitPrePayoutAlertHandlerInvoke({
    ticketUuid: 't',
    proposedCashout: 400,
    prepaymentToken: 'k',
  });
  vi.advanceTimersByTime(60_000);
  expect(request).not.toHaveBeenCalled();
  expect(told).toEqual(['waits', 'ends']);
});

describe('an offer that came while nobody listened', () => {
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

  it('is made after a restart, unless it has run out or was answered', () => {
    remembered.next([
      answer('PAYOUT', 'paid'),
      answer('PREPAYMENT_CONFIRM_DENIED', 'refused'),
      answer('BET', 'open', 0),
      ...['paid', 'refused', 'open'].map((uuid) => offer(uuid)),
      offer('late', -1),
    ]);
    expect(offers).toMatchObject([{ ticketUuid: 'open', prepaymentUuid: 'p-open', proposedPayout: 380 }]);
    expect(told).toEqual([]);
  });

  it('is made by the platform’s time where the device’s clock runs ahead', () => {
    const missed = [offer('open'), offer('late', -1)];
    const platformTime = Date.now();
    vi.setSystemTime(platformTime + 3_600_000);
    TestBed.inject(PlatformClock).hear(platformTime);
    remembered.next(missed);
    expect(offers.map(({ ticketUuid }) => ticketUuid)).toEqual(['open']);
  });

  it('ends the wait of whoever has asked for it', async () => {
    await askOperator();
    remembered.next([offer('t')]);
    vi.advanceTimersByTime(60_000);
    expect([offers[0]?.ticketUuid, told]).toEqual(['t', ['waits', 'ends']]);
  });
});

it('asks the operator only above the least amount', () => {
  expect(flow.useAuthForAutoPrePayout(1000)).toBe(false);
  parameters['B_PREPAYMENT_MIN_AUTHORIZATION_AMOUNT'] = 500;
  expect([undefined, 500, 500.01].map((amount) => flow.useAuthForAutoPrePayout(amount))).toEqual([
    false,
    false,
    true,
  ]);
});
