/*
 * Wires the settings, state objects, routes and middleware of one edition into a single HTTP
 * server. The edition is looked up first, and the state objects are then built in order of
 * dependency, each handed to the ones that need it. They are collected in one platform object,
 * which the register functions receive, so that routes of different areas work on the same
 * instances. Middleware and routes are added after that, and the server is created last, from the
 * filled router and lists.
 */
import type { Server } from 'node:http';
import { registerAccounts } from './accounts/account-routes.ts';
import { Accounts } from './accounts/accounts.ts';
import { Limits } from './accounts/limits.ts';
import { Money } from './accounts/money.ts';
import { Sessions } from './accounts/sessions.ts';
import { registerAml } from './aml/aml-routes.ts';
import { registerJackpots } from './casino/jackpot-routes.ts';
import { Jackpots } from './casino/jackpots.ts';
import { registerLobbies } from './casino/lobby-routes.ts';
import { registerPlay } from './casino/play/play-routes.ts';
import { registerPoker } from './casino/poker/poker-routes.ts';
import { registerProviders } from './casino/provider-routes.ts';
import { registerContests } from './contest/contest-routes.ts';
import type { EditionCode } from './editions/edition.ts';
import { registerEdition } from './editions/edition-routes.ts';
import { EditionSwitches } from './editions/edition-switches.ts';
import { editionByCode } from './editions/editions.ts';
import { platformPaths } from './editions/platform-paths.ts';
import { ServerParameters } from './editions/server-parameters.ts';
import { registerGifts } from './gifts/gift-routes.ts';
import { Gifts } from './gifts/gifts.ts';
import { builtClient } from './http/built-client.ts';
import { Router } from './http/router.ts';
import { createPlatformServer } from './http/server.ts';
import { csrfProtection } from './http/csrf-protection.ts';
import { registerImages } from './images/image-routes.ts';
import { Captcha } from './third-party/captcha.ts';
import { registerThirdParties } from './third-party/third-party-routes.ts';
import { Documents } from './identity/documents.ts';
import { IdentityChecks } from './identity/identity-checks.ts';
import { registerIdentity } from './identity/identity-routes.ts';
import { registerVideoIdentification } from './identity/video-routes.ts';
import { LiveEvents } from './live/live-events.ts';
import { LiveOffer, scaleFor } from './live/live-offer.ts';
import { registerLiveSteering } from './live/live-steering.ts';
import { registerNotifications } from './notifications/notification-routes.ts';
import { Notifications } from './notifications/notifications.ts';
import { registerStreams } from './live/stream-routes.ts';
import { Mailbox } from './mail/mailbox.ts';
import { Feeds } from './offer/feeds.ts';
import { OfferEvents } from './offer/offer-events.ts';
import { registerOffer } from './offer/offer-routes.ts';
import { registerStatistics } from './offer/statistics-page.ts';
import { Offer } from './offer/offer.ts';
import { programmeFor } from './offer/programme.ts';
import { BankAccounts } from './payments/bank-accounts/bank-accounts.ts';
import { registerPayments } from './payments/payment-routes.ts';
import { createDepositCheck } from './payments/deposit-limits.ts';
import { Vouchers } from './payments/vouchers/vouchers.ts';
import { Withdrawals } from './payments/withdrawals.ts';
import { PushBroker } from './push/push-broker.ts';
import { registerPush } from './push/push-routes.ts';
import { registerSkins } from './skins/skin-routes.ts';
import { registerRegistration } from './registration/registration-routes.ts';
import { Recoveries } from './registration/recoveries.ts';
import { Registrations } from './registration/registrations.ts';
import { PublishedResults } from './results/published-results.ts';
import { registerResults } from './results/result-routes.ts';
import { Steering } from './steering/steering.ts';
import { registerInfoPages } from './texts/info-pages.ts';
import { registerTexts } from './texts/text-routes.ts';
import { CashOuts } from './tickets/cash-outs.ts';
import type { Platform } from './platform.ts';
import { PayIns } from './tickets/pay-ins.ts';
import { ScenarioQueue } from './tickets/scenario-queue.ts';
import { registerTickets } from './tickets/ticket-routes.ts';
import { Tickets } from './tickets/tickets.ts';
import { registerTransactions } from './transactions/transaction-routes.ts';
import { registerExternalPages } from './toolbar/external-pages.ts';
import { registerToolbars } from './toolbar/toolbar-routes.ts';

/**
 * Only the edition and the client folder are required. Leaving out the rest gives a plain edition
 * with the default number of live matches, running on the system clock.
 */
export interface PlatformOptions {
  readonly edition: EditionCode;
  /** Switches on all features that any operator may have. */
  readonly showcase?: boolean;
  /** Folder of the built client. */
  readonly client: string;
  /**
   * Approximate number of matches that are live at the same time. Above the default there are also more odds and
   * more changes of odds.
   */
  readonly liveMatches?: number;
  /** Clock for the matches and their odds. */
  readonly now?: () => number;
}

/** Creates a platform with its own state, which is only kept in memory. */
export function createPlatform(options: PlatformOptions): { server: Server; platform: Platform } {
  // The clock is handed on as a function and not as a moment, so that the offer can read the time
  // whenever it needs it. A caller can pass its own function to control the time of the matches.
  const { edition: code, showcase, client, liveMatches = 0, now = Date.now } = options;
  // Throws for an unknown code, before any state exists. A missing `showcase` arrives as
  // `undefined` and so becomes `false` through the default of the parameter.
  const edition = editionByCode(code, showcase);
  // The one router that the server gets. The prefixed routers in the platform are derived from it,
  // while functions that receive `root` itself can also add addresses outside those prefixes, such
  // as "/properties".
  const root = new Router();
  // From here on the order matters: each constructor takes objects from the lines above it. Moving
  // one above something it uses, such as `money` above `notifications`, fails with a
  // ReferenceError, because a `const` can't be read before its line has run.
  const accounts = new Accounts(edition);
  const sessions = new Sessions(accounts);
  const parameters = new ServerParameters(edition, accounts);
  const push = new PushBroker(edition, sessions, parameters);
  const notifications = new Notifications(edition, push);
  const money = new Money(notifications);
  // The same number of live matches sets the programme here and the scale of the live offer in the
  // next line, so change both together.
  const offer = new Offer(now, programmeFor(liveMatches));
  const live = new LiveOffer(offer, scaleFor(liveMatches));
  const gifts = new Gifts(offer, money, notifications);
  const limits = new Limits();
  const tickets = new Tickets({ limits, offer, live, money, gifts, notifications, parameters });
  // Objects that others depend on were created above and are only listed here; the rest are
  // created in place, because nothing above needs them. The prefixes come out as "/vudo",
  // "/restapi" and "/steering". Vouchers get 50 times the lowest stake, which is 1000 for korrs
  // and 25 for korme. Pay-ins and cash-outs have a scenario queue each, so a scenario queued for
  // one can't be used up by the other.
  const platform: Platform = {
    edition,
    switches: new EditionSwitches(edition),
    vudo: root.withPrefix(`/${edition.properties.context}`),
    rest: root.withPrefix(`/${edition.properties.context_vudo2}`),
    steering: root.withPrefix('/steering'),
    middleware: [],
    upgrades: [],
    accounts,
    sessions,
    parameters,
    push,
    notifications,
    money,
    limits,
    bankAccounts: new BankAccounts(edition, notifications),
    withdrawals: new Withdrawals(money, notifications),
    vouchers: new Vouchers(50 * edition.lowestStake, money, createDepositCheck({ edition, limits })),
    gifts,
    identity: new IdentityChecks(accounts, notifications),
    captcha: new Captcha(),
    mailbox: new Mailbox(),
    recoveries: new Recoveries(),
    documents: new Documents(notifications),
    registrations: new Registrations(accounts),
    offer,
    offerEvents: new OfferEvents(offer, edition.defaultLanguage),
    feeds: new Feeds(),
    live,
    liveEvents: new LiveEvents(live),
    results: new PublishedResults(offer, live),
    tickets,
    jackpots: new Jackpots({ edition, push, money, notifications, tickets, live }),
    payIns: new PayIns(tickets),
    cashOuts: new CashOuts(tickets),
    payInScenarios: new ScenarioQueue(),
    cashOutScenarios: new ScenarioQueue(),
  };
  // Not a part of the platform object: it supplies the first middleware and then gets the finished
  // platform to register its own routes.
  const steering = new Steering();
  // Appends to the list in the platform instead of replacing it, as the server is given that same
  // list below. Steering stands first, then the CSRF protection, then the sessions, whose
  // middleware is created for the path "/vudo/".
  platform.middleware.push(
    steering.middleware,
    csrfProtection,
    platform.sessions.createMiddleware(`/${edition.properties.context}/`),
  );

  // The platform has to be complete at this point, since the register functions take their state
  // from it. Functions with `root` as their first argument can add addresses outside the three
  // prefixes.
  steering.register(platform);
  registerEdition(root, platform);
  registerAccounts(platform);
  registerTransactions(platform);
  registerPayments(root, platform);
  registerGifts(platform);
  registerNotifications(platform);
  registerTickets(platform);
  registerIdentity(root, platform);
  registerVideoIdentification(root, platform);
  registerAml(platform);
  registerRegistration(root, platform);
  registerTexts(platform);
  registerInfoPages(root, platform);
  registerProviders(platform);
  registerPush(root, platform);
  registerJackpots(root, platform);
  registerContests(platform);
  registerImages(platform);
  registerSkins(root, platform);
  registerThirdParties(root, platform);
  registerLobbies(platform);
  registerPlay(root, platform);
  registerPoker(root, platform);
  registerToolbars(platform);
  registerExternalPages(root, platform);
  registerOffer(platform);
  registerStatistics(root, platform);
  registerLiveSteering(platform);
  registerStreams(platform);
  registerResults(platform);
  // Both event servers are registered under the same values that clients receive as instance
  // parameters, "/live-server" and "/offer-server". They are read from the edition and not from
  // the switches, so overriding these parameters through steering changes what clients are told
  // but doesn't move the routes.
  const { vudo2liveAppUrl: liveServer, vudo2offerAppUrl: offerServer } = edition.instanceParameters;
  platform.liveEvents.register(root, liveServer);
  platform.offerEvents.register(root, offerServer);

  // The platform paths are worked out once, from the edition, and cover the prefixes and event
  // servers registered above. A route under a new top-level path needs an entry in `platformPaths`
  // too, because other addresses count as the client's.
  const server = createPlatformServer({
    router: root,
    middleware: platform.middleware,
    upgrades: platform.upgrades,
    fallback: builtClient(client),
    platformPaths: platformPaths(edition),
  });
  // The platform is returned along with the server so that the caller can reach the state
  // directly, without a request.
  return { server, platform };
}
