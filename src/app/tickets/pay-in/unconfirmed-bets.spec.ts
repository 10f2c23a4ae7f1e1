/*
 * Runs random sequences of user actions against a simulated platform that loses requests and
 * responses, then checks that no bet was placed twice and that each ticket's result reached the
 * user once. The simulation plays the user, the platform and the operator: its map of tickets
 * outlives a restart of the client, while each restart builds new services. Every step performs
 * one action, answers the requests that follow and lets any wait for an operator end. Alerts and
 * toasts are added up per ticket along the way, and the test compares these totals at the end.
 */
import { TestBed } from '@angular/core/testing';
import type { HttpTestingController, TestRequest } from '@angular/common/http/testing';
import { EMPTY, Subject } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { ANA, setUpSession, settled } from '../../../testing/session-fixture';
import { prematchTip, randomNumbers } from '../../../testing/slip-fixture';
import { NotificationService } from '../../account/notifications/notification-service';
import type { UserNotification } from '../../account/notifications/user-notification';
import { TicketHelperService } from '../../core/hubs/ticket-helper-service';
import { FilterParameters } from '../../core/offer/filter-parameters';
import { AuthStateService } from '../../core/session/auth-state-service';
import { FilterParamsService } from '../../offer-data/filters/filter-params-service';
import { TicketAuthHelperService } from '../authorisation/ticket-auth-helper-service';
import { TicketDrafts } from '../ticket-drafts';
import { TicketService } from '../ticket-service';

const KICK_OFF = { match: { kickOffTime: Date.now() + 3_600_000 } };
/** Time in seconds that the client waits for an operator's decision. */
const DECISION_TIMEOUT = 0.005;

/**
 * The platform's record of one ticket. The state leaves "waiting" once at most, and the count of
 * reports must be exactly 1 when the simulation ends.
 */
interface PlacedTicket {
  /** The slip and its content when the ticket was placed. */
  readonly bet: string;
  /** An operator has to decide on waiting tickets. */
  state: 'waiting' | 'open' | 'refused';
  /** How often the user was told the result. */
  reports: number;
}

/** Simulates a user who places bets on a bad connection, and sometimes restarts the client. */
class UserOnBadConnection {
  readonly tickets = new Map<string, PlacedTicket>();
  /** Bets that were placed again before the user was told the result. */
  readonly repeatedBets: string[] = [];
  private readonly random: (limit: number) => number;
  private platform!: HttpTestingController;
  private notifications!: Subject<Partial<UserNotification>>;
  /** Number of alerts that told the result of a ticket. */
  private resultAlerts = 0;
  /**
   * Goes on counting across restarts, so a slip that is restored after a restart still counts as
   * the same slip.
   */
  private slipNumber = 0;

  constructor(seed: number) {
    this.random = randomNumbers(seed);
    // Done once per user and not in start(), because whatever the client has stored there must
    // survive a restart.
    localStorage.clear();
  }

  async play(steps: number): Promise<void> {
    await this.start();
    for (let step = 0; step < steps; step++) {
      // Injected again in each step, because a restart replaces all services.
      const tickets = TestBed.inject(TicketService);
      // With just two matches, the same bet often comes up again.
      const match = 1 + this.random(2);
      const actions = [
        () =>
          TestBed.inject(TicketDrafts).processor.addPrematchTip(...prematchTip(match, 10, 2, KICK_OFF), true),
        () => tickets.saveTicket(false, true, false),
        () => tickets.saveTicket(false, true, false),
        () => tickets.newTicket(),
        () => this.showTab(),
        () => this.start(),
        () => this.decide(),
      ];
      await actions[this.random(actions.length)]!();
      await this.respond(true);
      await this.waitForOperator();
    }
    // Each call takes one ticket out of the waiting state, so the loop ends. Afterwards a last
    // look-up on a perfect connection gives the client the chance to report whatever is still
    // unknown.
    while (this.waitingTicket()) await this.decide();
    this.showTab();
    await this.respond(false);
  }

  private async start(): Promise<void> {
    TestBed.resetTestingModule();
    // The operator may decide while the client is closed.
    const [, waitingTicket] = this.waitingTicket() ?? [];
    // Of four such restarts, about two leave the ticket waiting, one accepts it and one refuses
    // it. No toast is counted here, so the client has to find out the result by itself.
    if (waitingTicket && this.random(2)) waitingTicket.state = this.random(2) ? 'open' : 'refused';
    // A new subject for each start keeps the services of the previous client from receiving later
    // notifications.
    this.notifications = new Subject();
    const getProcessedNotificationSubject = () => this.notifications;
    const news = { getProcessedNotificationSubject, getLastNotifications: () => EMPTY };
    TestBed.configureTestingModule({
      providers: [
        { provide: FilterParameters, useExisting: FilterParamsService },
        { provide: NotificationService, useValue: news },
      ],
    });
    const { platform, settings, userInfo } = setUpSession();
    this.platform = platform;
    settings.parameterValueMap = {
      VUDO_DEFAULT_PAYIN: { value: 100, level: 'ROOT' },
      BET_AUTHORIZATION_TIMEOUT: { value: DECISION_TIMEOUT, level: 'ROOT' },
    };
    TestBed.inject(AuthStateService).setToken('token', null, null, null);
    await userInfo.saveIUserInfo(ANA as never);
    TestBed.inject(TicketService);
    // The same tips on a new slip are a different bet, so the number becomes part of the key in
    // placeTicket().
    TestBed.inject(TicketDrafts).newTickets.subscribe(() => this.slipNumber++);
    const hub = TestBed.inject(TicketHelperService);
    hub.ticketAlertSubscribe().subscribe(({ alertMark }) => {
      // Warnings are left out because they don't tell a result: the bet was not sent, or its
      // result is still unknown.
      if (alertMark !== 'warning') this.resultAlerts++;
      hub.ticketAlertHandlerInvoke();
    });
    await settled();
  }

  /** The screen is blocked until the operator has decided or the time has run out. */
  private async waitForOperator(): Promise<void> {
    const authorisation = TestBed.inject(TicketAuthHelperService);
    const isWaiting = () => [...this.tickets.keys()].some((uuid) => authorisation.isWaitingFor(uuid));
    if (!isWaiting()) return;
    if (this.random(2)) await this.decide();
    // Ends through a decision or, in real time, after the timeout of 5 ms.
    while (isWaiting()) await settled();
    await this.respond(true);
  }

  private waitingTicket(): [uuid: string, PlacedTicket] | undefined {
    return [...this.tickets].find(([, { state }]) => state === 'waiting');
  }

  private showTab(): void {
    document.dispatchEvent(new Event('visibilitychange'));
  }

  /** The operator decides on a ticket. A toast shows the result unless the client is waiting for it. */
  private async decide(): Promise<void> {
    const [uuid, ticket] = this.waitingTicket() ?? [];
    if (!uuid || !ticket) return;
    ticket.state = this.random(2) ? 'open' : 'refused';
    // Must be read before the notification is sent, because handling it can end the client's wait.
    // If the client is waiting, its own alert is counted instead of a toast.
    if (TestBed.inject(TicketHelperService).getTicketUuidInProcessing() !== uuid) ticket.reports++;
    const notificationType = ticket.state === 'open' ? 'BET' : 'PAYIN_DENIED';
    await this.countReports(ticket, () =>
      this.notifications.next({ notificationType, data: { ticketUuid: uuid, authTicketStatus: '1' } }),
    );
  }

  /** Responds to all requests. On a bad connection, some requests or their responses get lost. */
  private async respond(isBad: boolean): Promise<void> {
    await settled();
    for (const request of this.platform.match(() => true)) {
      // A request can be cancelled while an earlier one from the same list is answered, and
      // answering it then would throw.
      if (request.cancelled) continue;
      // Of 12 POST requests on a bad connection, about 3 never reach the platform, 3 are placed
      // but lose their response, and 6 are answered.
      if (isBad && !this.random(4)) request.error(new ProgressEvent('error'));
      else if (request.request.method === 'POST') await this.placeTicket(request, isBad && !this.random(3));
      else await this.returnTicket(request);
      // An answer can trigger further requests, which are handled before the rest of the list.
      await this.respond(isBad);
    }
  }

  private async placeTicket(request: TestRequest, isResponseLost: boolean): Promise<void> {
    const form = new URLSearchParams(request.request.serializeBody() as string);
    const { uuid, systems } = JSON.parse(form.get('tjson')!);
    const bet = `${this.slipNumber} ${JSON.stringify(systems)}`;
    // Once the user knows the result, placing the same bet again is legitimate, so only tickets
    // without a report count.
    const isRepeated = [...this.tickets.values()].some((other) => other.bet === bet && !other.reports);
    if (!this.tickets.has(uuid) && isRepeated) this.repeatedBets.push(bet);
    // A known uuid gets its existing ticket back in its current state, so sending a bet again with
    // the same uuid places nothing new.
    const ticket = this.tickets.get(uuid) ?? { bet, state: this.random(2) ? 'open' : 'waiting', reports: 0 };
    this.tickets.set(uuid, ticket);
    const payInResponse = { open: 'ACCEPTED', waiting: 'AUTHORIZATION_REQUIRED', refused: 'REFUSED' }[
      ticket.state
    ];
    await this.countReports(ticket, () =>
      isResponseLost ? request.error(new ProgressEvent('error')) : request.flush({ payInResponse }),
    );
  }

  private async returnTicket(request: TestRequest): Promise<void> {
    const { url } = request.request;
    // Undefined if the bet never reached the platform; the responses below then contain neither a
    // ticket nor a status.
    const ticket = this.tickets.get(url.match(/([\w-]+)\.json/)![1]!);
    const isOpen = ticket?.state === 'open';
    const authStatusType = ticket && { open: 1, waiting: 0, refused: 5 }[ticket.state];
    // Waiting and refused tickets are not found here either, so the client has to ask for the
    // operator's decision next.
    const response = url.includes('/getTicketByUuid/')
      ? { ITicket: isOpen ? { code: 'A1', pTicketStatusSort: 0 } : null }
      : { ITicketList: [{}, { authStatusType }] };
    await this.countReports(ticket, () => request.flush(response));
  }

  /** Counts the alerts that an event about this ticket leads to. */
  private async countReports(ticket: PlacedTicket | undefined, event: () => void): Promise<void> {
    // The difference belongs to this ticket only because events are awaited one after another.
    const before = this.resultAlerts;
    event();
    await settled();
    if (ticket) ticket.reports += this.resultAlerts - before;
  }
}

it('places each bet only once and reports its result once, even if requests and responses get lost', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  for (let seed = 1; seed <= 20; seed++) {
    const user = new UserOnBadConnection(seed);
    await user.play(20);
    // Catches results that were never told (0) as well as those told twice (2).
    const wrong = [...user.tickets.values()].filter(({ reports }) => reports !== 1);
    // Comparing the lists themselves makes a failure print the bets and tickets concerned, and the
    // seed allows the same choices to be replayed.
    expect([user.repeatedBets, wrong], `seed ${seed}`).toEqual([[], []]);
  }
});
