import type { Accounts } from './accounts/accounts.ts';
import type { Limits } from './accounts/limits.ts';
import type { Money } from './accounts/money.ts';
import type { Sessions } from './accounts/sessions.ts';
import type { Jackpots } from './casino/jackpots.ts';
import type { Edition } from './editions/edition.ts';
import type { EditionSwitches } from './editions/edition-switches.ts';
import type { ServerParameters } from './editions/server-parameters.ts';
import type { Gifts } from './gifts/gifts.ts';
import type { Router } from './http/router.ts';
import type { Middleware, Upgrade } from './http/server.ts';
import type { Documents } from './identity/documents.ts';
import type { IdentityChecks } from './identity/identity-checks.ts';
import type { Mailbox } from './mail/mailbox.ts';
import type { LiveEvents } from './live/live-events.ts';
import type { LiveOffer } from './live/live-offer.ts';
import type { Notifications } from './notifications/notifications.ts';
import type { Feeds } from './offer/feeds.ts';
import type { OfferEvents } from './offer/offer-events.ts';
import type { Offer } from './offer/offer.ts';
import type { BankAccounts } from './payments/bank-accounts/bank-accounts.ts';
import type { Vouchers } from './payments/vouchers/vouchers.ts';
import type { Withdrawals } from './payments/withdrawals.ts';
import type { Captcha } from './third-party/captcha.ts';
import type { PushBroker } from './push/push-broker.ts';
import type { Recoveries } from './registration/recoveries.ts';
import type { Registrations } from './registration/registrations.ts';
import type { PublishedResults } from './results/published-results.ts';
import type { CashOutScenario, CashOuts } from './tickets/cash-outs.ts';
import type { PayIns } from './tickets/pay-ins.ts';
import type { PayInScenario } from './tickets/pay-in-scenario.ts';
import type { ScenarioQueue } from './tickets/scenario-queue.ts';
import type { Tickets } from './tickets/tickets.ts';

/** Everything that the subjects of the platform share. */
export interface Platform {
  readonly edition: Edition;
  readonly switches: EditionSwitches;
  /** Routes below the context of the web application. */
  readonly vudo: Router;
  /** Routes below the context of the REST API. */
  readonly rest: Router;
  /** Routes for tests. */
  readonly steering: Router;
  readonly middleware: Middleware[];
  readonly upgrades: Upgrade[];
  readonly accounts: Accounts;
  readonly sessions: Sessions;
  readonly parameters: ServerParameters;
  readonly push: PushBroker;
  readonly notifications: Notifications;
  readonly money: Money;
  readonly limits: Limits;
  readonly bankAccounts: BankAccounts;
  readonly withdrawals: Withdrawals;
  readonly vouchers: Vouchers;
  readonly gifts: Gifts;
  readonly identity: IdentityChecks;
  readonly captcha: Captcha;
  readonly mailbox: Mailbox;
  readonly recoveries: Recoveries;
  readonly documents: Documents;
  readonly registrations: Registrations;
  readonly offer: Offer;
  readonly offerEvents: OfferEvents;
  readonly feeds: Feeds;
  readonly live: LiveOffer;
  readonly liveEvents: LiveEvents;
  readonly results: PublishedResults;
  readonly tickets: Tickets;
  readonly jackpots: Jackpots;
  readonly payIns: PayIns;
  readonly cashOuts: CashOuts;
  /** Results that tests have set for the next pay-ins and cash-outs. */
  readonly payInScenarios: ScenarioQueue<PayInScenario>;
  readonly cashOutScenarios: ScenarioQueue<CashOutScenario>;
}
