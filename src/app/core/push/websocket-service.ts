import { Service, inject } from '@angular/core';
import {
  BehaviorSubject,
  type Observable,
  ReplaySubject,
  Subject,
  Subscription,
  defer,
  firstValueFrom,
  map,
  merge,
  retry,
  switchAll,
  tap,
  throttleTime,
  timeout,
  timer,
} from 'rxjs';
import { awakeAgain } from '../device/awake-again';
import { onlineAgain } from '../device/online-again';
import { AuthStateService } from '../session/auth-state-service';
import { retryUntilAnswered } from '../session/latest-response';
import { VersionInfoService } from '../session/version-info-service';
import { AppSettings } from '../settings/app-settings';
import { numberOf } from '../settings/number-of';
import { ParameterUtils } from '../settings/parameter-utils';
import { ParametersService } from '../settings/parameters-service';
import { LocaleStateService } from '../texts/locale-state-service';
import type { IUserInfo } from '../user/user-info';
import { UserInfoService } from '../user/user-info-service';
import { exchangeBindings, parseCoUser } from './exchange-bindings';
import { PushCommands } from './push-commands';
import type { PushFrame } from './push-frame';
import type { PushJackpots } from './push-jackpots';
import { randomText } from './random-text';
import type { ReloadKind } from './reload-kind';
import type { StompChannel, StompHeaders } from './stomp-channel';

export interface NotificationMessage {
  readonly message: PushFrame;
  /** The message contains the user's earlier notifications instead of a new one. */
  readonly history: boolean;
}

/** An accepted connection, and the user for whom it was opened. */
interface Connection {
  readonly channel: StompChannel;
  readonly user: IUserInfo | null;
  readonly headers: StompHeaders;
}

/** Destinations of the match results by subscription id. */
const RESULTS: Readonly<Record<string, (language: string) => string>> = {
  'sub-official': (language) => `/exchange/VUDO_OFFICIAL_RESULTS/?.${language}`,
  'sub-es': () => '/exchange/VUDO_ES_RESULTS/?',
};

/** Delays in milliseconds after the first, second, … failure in a row. Later failures have the last delay. */
const RECONNECT_DELAYS = [2000, 3000, 5000, 8000, 13_000];
/**
 * The broker may accept a connection and then refuse its subscriptions. A connection counts as stable only after
 * this time in milliseconds.
 */
const STABLE_TIME = 30_000;
/** Minimum milliseconds between two reloads of missed changes, however often the connection breaks. */
const MIN_RELOAD_INTERVAL = 60_000;
/** Timeout of a connection attempt in milliseconds. */
const CONNECT_TIMEOUT = 30_000;
/** How many milliseconds to wait for the jackpots before connecting without them. */
const JACKPOTS_TIMEOUT = 3000;
/** Images are reloaded after a random delay of up to this time, so that not all clients send requests at once. */
const MAX_IMAGES_DELAY = 300_000;

/**
 * The only push connection to the platform. Subscribes for the current user, passes each message to the handler
 * of its command, and reconnects automatically, without a limit of attempts.
 */
@Service()
export class WebsocketService {
  private readonly settings = inject(AppSettings);
  private readonly parameters = inject(ParameterUtils);
  private readonly authState = inject(AuthStateService);
  private readonly userInfo = inject(UserInfoService);
  private readonly version = inject(VersionInfoService);
  private readonly locale = inject(LocaleStateService);
  private readonly commands = inject(PushCommands);

  private readonly serverUrl = this.parameters.getIcParameterValue('vudo2wssAppUrl') ?? '';
  private readonly incomingHeartbeat = this.heartbeat('wssIncomingHeartbeat');
  private readonly outgoingHeartbeat = this.heartbeat('wssOutgoingHeartbeat');

  private readonly reloadKinds = new ReplaySubject<ReloadKind | null>(1);
  private readonly notificationHistory = new ReplaySubject<void>(1);
  private readonly notificationMessages = new ReplaySubject<NotificationMessage>(1);
  private readonly odFeedMessages = new ReplaySubject<PushFrame>(1);
  private readonly dispatcherMessages = new BehaviorSubject<{ readonly message: PushFrame } | null>(null);
  private readonly restarts = new ReplaySubject<null>(1);

  /** Everything that belongs to the current connection. Unsubscribing closes the socket and stops all timers. */
  private connection = Subscription.EMPTY;
  private channel: StompChannel | null = null;
  /** Headers of the last subscription. */
  private headers: StompHeaders = {};
  private jackpots: PushJackpots | null = null;
  private jackpotEnabled = true;
  /** Routing keys of the jackpots that the connection has subscribed to. */
  private subscribedJackpots = new Set<string>();
  private jackpotRequest = Subscription.EMPTY;
  private resultsWanted = false;
  private isReconnect = false;
  /** Number of failures since the last stable connection. */
  private failures = 0;
  private connectedSince = Infinity;
  private readonly reconnects = new Subject<void>();
  private reloadImagesTimeout: ReturnType<typeof setTimeout> | undefined;

  constructor() {
    const parametersService = inject(ParametersService);
    const handlers: Record<string, (frame: PushFrame) => void> = {
      IUSER_NOTIFICATIONS: (message) => this.notificationMessages.next({ message, history: false }),
      NOTIFICATION_HISTORY: (message) => this.notificationMessages.next({ message, history: true }),
      CO_PARAMETERS: ({ body }) => parametersService.updateParameter(body),
      RELOAD_BET_DATA: () => this.reload('RELOAD_BET_DATA'),
      RELOAD_PROVIDERS: () => this.reload('RELOAD_PROVIDERS'),
      RELOAD_IPARAMS: () => this.reload('RELOAD_IPARAMS'),
      RELOAD_ALL_TRANSLATIONS: () => this.reload('RELOAD_ALL_TRANSLATIONS'),
      RELOAD_IMAGES: () => this.reloadImages(),
      RELOAD_APP: () => this.restarts.next(null),
      SUCCESS_SUBSCRIBE: (message) => this.dispatcherMessages.next({ message }),
      FEED_STATUS_CHANGE: (message) => this.odFeedMessages.next(message),
    };
    for (const [command, handler] of Object.entries(handlers)) this.commands.on(command, handler);
    this.reconnects
      .pipe(throttleTime(MIN_RELOAD_INTERVAL, undefined, { leading: true, trailing: true }))
      .subscribe(() => this.reload(null));
    // Nothing is sent on an idle channel, so a dead connection is not noticed. Reconnect to be sure.
    merge(onlineAgain(), awakeAgain()).subscribe(() => {
      if (!this.connection.closed) this.initializeWebSocketConnection(false, this.jackpotEnabled);
    });
  }

  /** Takes effect on the next connect. Until then, the channel doesn't subscribe to jackpots. */
  setJackpots(jackpots: PushJackpots): void {
    this.jackpots = jackpots;
    jackpots.additions.subscribe(() => this.subscribeToNewJackpots(jackpots));
  }

  /**
   * Opens a new connection and closes the earlier one. Set `first` if everything has just been loaded.
   * Otherwise, everything that may have changed in the meantime is reloaded.
   */
  initializeWebSocketConnection(first: boolean, jackpotEnabled = true): void {
    this.disconnect();
    this.jackpotEnabled = jackpotEnabled;
    this.isReconnect = !first;
    this.connection = defer(() => this.initStompClient())
      .pipe(
        switchAll(),
        timeout({ first: CONNECT_TIMEOUT }),
        tap((connected) => this.onConnect(connected)),
        retry({ delay: (error: Error) => this.onError(error) }),
      )
      .subscribe();
  }

  /** Subscribes to the match results, now or on the next connect. */
  subscribeOnRMQResultsTopics(): void {
    if (this.resultsWanted) return;
    this.resultsWanted = true;
    this.subscribeOnRMQResultsTopicsIfReady();
  }

  unsubscribeOnRMQResultsTopics(): void {
    if (this.resultsWanted) Object.keys(RESULTS).forEach((id) => this.channel?.unsubscribe(id));
    this.resultsWanted = false;
  }

  reload(kind: ReloadKind | null): void {
    this.reloadKinds.next(kind);
  }

  getReloadSubject(): Observable<ReloadKind | null> {
    return this.reloadKinds.asObservable();
  }

  /** Emits after every connect, when the user's earlier notifications must be loaded. */
  getNotificationHistory(): Observable<void> {
    return this.notificationHistory.asObservable();
  }

  getNotificationMessageReceived(): Observable<NotificationMessage> {
    return this.notificationMessages.asObservable();
  }

  getOdFeedMessageReceived(): Observable<PushFrame> {
    return this.odFeedMessages.asObservable();
  }

  getMessageDispatcherReceived(): Observable<{ readonly message: PushFrame } | null> {
    return this.dispatcherMessages.asObservable();
  }

  getRestartSubject(): Observable<null> {
    return this.restarts.asObservable();
  }

  private async initStompClient(): Promise<Observable<Connection>> {
    const [{ stompChannel }] = await Promise.all([import('./stomp-channel'), this.loadJackpots()]);
    const user = this.authState.isAuthenticated() ? await this.userInfo.getIUserInfo() : null;
    const headers = this.connectionHeaders(user);
    return stompChannel({
      endpoint: new URL(`${this.serverUrl}/ws3/stomp`, location.href).href,
      headers,
      incomingHeartbeat: this.incomingHeartbeat,
      outgoingHeartbeat: this.outgoingHeartbeat,
      onMessage: (frame) => this.handleMessage(frame),
    }).pipe(map((channel) => ({ channel, user, headers })));
  }

  /** Waits only for a short time. If the jackpots load later, subscribes to them then. */
  private async loadJackpots(): Promise<void> {
    this.jackpotRequest.unsubscribe();
    const { jackpots } = this;
    if (!this.jackpotEnabled || !jackpots) return;
    const loaded = new Subject<void>();
    loaded.subscribe(() => {
      if (!this.channel) return;
      this.subscribeToNewJackpots(jackpots);
      jackpots.catchUp();
    });
    this.jackpotRequest = defer(() => jackpots.load())
      .pipe(retryUntilAnswered('the jackpots'))
      .subscribe(loaded);
    await firstValueFrom(loaded.pipe(timeout(JACKPOTS_TIMEOUT))).catch(() => undefined);
  }

  private onConnect(connected: Connection): void {
    this.connectedSince = Date.now();
    this.channel = connected.channel;
    this.notificationHistory.next();
    this.subscribeToLive(connected);
    if (this.resultsWanted) this.subscribeOnRMQResultsTopicsIfReady();
    if (this.isReconnect) this.reconnects.next();
  }

  private onError({ message }: Error): Observable<unknown> {
    this.channel = null;
    this.isReconnect = true;
    if (Date.now() - this.connectedSince >= STABLE_TIME) this.failures = 0;
    this.connectedSince = Infinity;
    const delay = RECONNECT_DELAYS[this.failures++] ?? RECONNECT_DELAYS.at(-1)!;
    console.warn(`The push channel is down (${message}). Reconnecting in ${delay} ms.`);
    return timer(delay);
  }

  private disconnect(): void {
    this.connection.unsubscribe();
    this.jackpotRequest.unsubscribe();
    this.connectedSince = Infinity;
    this.channel = null;
  }

  private connectionHeaders(user: IUserInfo | null): StompHeaders {
    const token = this.authState.getToken();
    const { key, value } = this.version.getClientVersion();
    return {
      username: user?.username ?? 'anonymous',
      ...(token && { 'auth-token': token }),
      [key]: value,
      info: `Platform: ${this.version.getClientPlatform()} (${key}: ${value})`,
      instanceCode: this.settings.properties?.instanceCode ?? '',
    };
  }

  private subscribeToLive({ channel, user, headers }: Connection): void {
    const queue = `stomp-wss-${user?.uuid ?? randomText(10)}-${randomText(5)}`;
    const jackpots = this.jackpots?.routingKeys() ?? [];
    this.subscribedJackpots = new Set(jackpots);
    const coUser = parseCoUser(localStorage.getItem('AuthState'));
    const bindings = exchangeBindings(user, coUser, jackpots);
    bindings.forEach(({ exchange, routingKey, position }, i) => {
      this.headers = {
        lang: this.locale.getLocale() ?? '',
        userUuid: user?.uuid ?? '',
        ...position,
        version: 'v3',
        id: `sub-${i}`,
        'x-queue-name': queue,
        ...headers,
      };
      channel.subscribe(`/exchange/${exchange}/${routingKey}`, this.headers);
    });
  }

  private subscribeToNewJackpots(jackpots: PushJackpots): void {
    for (const key of jackpots.routingKeys()) {
      if (!this.channel || this.subscribedJackpots.has(key)) continue;
      this.subscribedJackpots.add(key);
      this.channel.subscribe(`/exchange/VUDO_JACKPOT/${key}`, { ...this.headers, id: `sub-jackpot-${key}` });
    }
  }

  private subscribeOnRMQResultsTopicsIfReady(): void {
    for (const [id, destination] of Object.entries(RESULTS)) {
      this.channel?.subscribe(destination(this.locale.getLocale() ?? ''), { ...this.headers, id });
    }
  }

  private handleMessage(frame: PushFrame): void {
    // The session has ended, but the channel was opened for its user.
    if (!this.authState.isAuthenticated() && this.headers['userUuid']) {
      this.initializeWebSocketConnection(false, this.jackpotEnabled);
    } else this.commands.dispatch(frame);
  }

  private reloadImages(): void {
    const delay = 1 + Math.floor(Math.random() * MAX_IMAGES_DELAY);
    console.log(`timeoutForReloadImagesMs - ${delay}`);
    clearTimeout(this.reloadImagesTimeout);
    this.reloadImagesTimeout = setTimeout(() => this.reload('RELOAD_IMAGES'), delay);
  }

  private heartbeat(key: string): number {
    return numberOf(this.parameters.getIcParameterValue(key)) ?? 0;
  }
}
