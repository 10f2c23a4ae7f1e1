import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { Subject } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { NotificationService } from '../../account/notifications/notification-service';
import { UserPlayedTicketsService } from '../../account/tickets/user-played-tickets-service';
import { TicketHelperService } from '../../core/hubs/ticket-alerts';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { type PrepayoutModalRequest, PrepayoutHelperService } from './prepayout-helper-service';

const notifications = new Subject<unknown>();
const submitPrePayoutRequest = vi.fn();
const parameters: Record<string, number> = {};
let flow: PrepayoutHelperService;
let told: string[];
let offers: PrepayoutModalRequest[];

beforeEach(() => {
  vi.useFakeTimers();
  submitPrePayoutRequest.mockReset();
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: NotificationService, useValue: { getProcessedNotificationSubject: () => notifications } },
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
function cashOut(ticketUuid = 't') {
  const answer = new Subject<unknown>();
  submitPrePayoutRequest.mockReturnValueOnce(answer);
  flow.submitPrePayoutAlertHandlerInvoke({ ticketUuid, proposedCashout: 400, prepaymentToken: 'k' });
  return {
    requestUuid: submitPrePayoutRequest.mock.lastCall![1] as string,
    refuse: () => answer.error(new Error('down')),
    say: (vudoResponseStatus: string, data: string | null = null, message = 'M') => {
      answer.next({ vudoResponseStatus, data, message });
      answer.complete();
    },
  };
}
const notify = (notificationType: string, data: object = { ticketUuid: 't' }, body = 'Paid') =>
  notifications.next({ notificationType, data, body });
const TIMEOUT = 'warning global.ticket: nx_ticket.cashout.timeout';
const APPROVED = 'success global.ticket: prepayout.payout_please_wait';
const PAID = 'success global.ticket: Paid';

describe('the answer to the request', () => {
  it.each([
    ['OK', 'payout', 'success Cashout: M'],
    ['ERROR', 'payout', 'error Cashout: M'],
    ['ERROR', null, 'error Cashout: M'],
  ])('ends the cash-out: %s %s', (status, data, outcome) => {
    cashOut().say(status, data);
    notify('PAYOUT');
    expect(told).toEqual(['waits', 'ends', outcome, 'reload']);
  });

  it('frees the screen when there is none', () => {
    cashOut().refuse();
    vi.advanceTimersByTime(60_000);
    expect(told).toEqual(['waits', 'ends', 'error Cashout: global.error']);
  });
});

describe('the decision', () => {
  it('is the approval and then the payout, also when both overtake the answer', () => {
    const { say } = cashOut();
    notify('PREPAYMENT_APPROVED');
    notify('PAYOUT');
    say('OK');
    expect(told.filter((text) => text.startsWith('success') || text.startsWith('warning'))).toEqual([
      APPROVED,
      PAID,
    ]);
    vi.advanceTimersByTime(60_000);
    expect(told).not.toContain(TIMEOUT);
  });

  it('can be an offer, whose numbers arrive as texts', () => {
    const { say, requestUuid } = cashOut();
    say('OK');
    notify('PREPAYMENT_CONFIRM_REQUIRED', {
      prepaymentUuid: requestUuid,
      proposedPayout: '380.5',
      requestDeadline: '1700000000000',
    });
    expect(offers).toEqual([
      { ticketUuid: 't', prepaymentUuid: requestUuid, proposedPayout: 380.5, requestDeadline: 1700000000000 },
    ]);
    expect(told).toEqual(['waits', 'ends']);
    flow.ticketPrepayoutModalHandlerInvoke({});
    flow.ticketPrepayoutModalHandlerInvoke({ data: { message: 'Done', vudoResponseStatus: 'OK' } });
    expect(told.slice(2)).toEqual([TIMEOUT, 'reload', 'success global.ticket: Done', 'reload']);
  });

  it.each([
    'PREPAYMENT_DENIED',
    'PREPAYMENT_EXPIRED',
    'PREPAYMENT_CONFIRM_DENIED',
    'PREPAYMENT_CONFIRM_EXPIRED',
  ])('can be a refusal: %s', (type) => {
    cashOut().say('OK');
    notify(type);
    expect(told).toEqual(['waits', TIMEOUT, 'ends']);
  });

  it('is given up when the platform is silent for half a minute', () => {
    cashOut().say('OK');
    vi.advanceTimersByTime(29_000);
    notify('DEPOSIT', {});
    vi.advanceTimersByTime(29_000);
    expect(told).toEqual(['waits']);
    vi.advanceTimersByTime(1000);
    expect(told).toEqual(['waits', 'ends', TIMEOUT]);
  });

  it('goes to its own ticket when a second one is cashed out meanwhile', () => {
    cashOut('a').say('OK');
    notify('PREPAYMENT_APPROVED', { ticketUuid: 'a' });
    cashOut('b').say('OK');
    notify('PREPAYMENT_CONFIRM_REQUIRED', { ticketUuid: 'b', proposedPayout: '1', requestDeadline: '2' });
    expect(offers).toHaveLength(1);
    notify('PAYOUT', { ticketUuid: 'a' });
    expect(told.filter((text) => text === PAID)).toHaveLength(1);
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
