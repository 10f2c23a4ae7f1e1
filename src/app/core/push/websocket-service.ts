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
import { untilAnswered } from '../session/polled-answer';
import { VersionInfoService } from '../session/version-info-service';
import { AppSettings } from '../settings/app-settings';
import { numberOf } from '../settings/number-of';
import { ParameterUtils } from '../settings/parameter-utils';
import { ParametersService } from '../settings/parameters-service';
import { LocaleStateService } from '../texts/locale-state-service';
import type { IUserInfo } from '../user/user-info';
import { UserInfoService } from '../user/user-info-service';
import { type CoUser, exchangeBindings, parseCoUser } from './exchange-bindings';
import { PushCommands } from './push-commands';
import type { PushFrame } from './push-frame';
import type { PushJackpots } from './push-jackpots';
import { randomText } from './random-text';
import type { ReloadKind } from './reload-kind';
import type { StompChannel, StompHeaders } from './stomp-channel';

export interface NotificationMessage {
  readonly message: PushFrame;
  /** Whether the message holds the user's earlier notifications, not a new one. */
  readonly history: boolean;
}

/** An accepted connection and for whom it speaks. */
interface Connected {
  readonly channel: StompChannel;
  readonly user: IUserInfo | null;
  readonly headers: StompHeaders;
}

/** The subscriptions of the results pages by their ids. */
const RESULTS: Readonly<Record<string, (language: string) => string>> = {
  'sub-official': (language) => `/exchange/VUDO_OFFICIAL_RESULTS/?.${language}`,
  'sub-es': () => '/exchange/VUDO_ES_RESULTS/?',
};

/** Each delay before a reconnect is the sum of the two before it, until one is long enough to stay. */
const FIRST_DELAY = 1000;
const LONG_DELAY = 12_000;
/** A broker may accept a connection and refuse what is asked on it: only one that lasts so long is sound. */
const HOLDING_TIME = 30_000;
/** What a break may have kept away is asked for at this distance, however often the connection breaks. */
const CATCH_UP_DISTANCE = 60_000;
/** After so long a connect that got no answer counts as failed. */
const LONGEST_CONNECT = 30_000;
/** So long a channel waits for the jackpots that it shall follow, then it does without. */
const JACKPOTS_PATIENCE = 3000;
/** The reload of images is spread over this time, so that not all clients ask at once. */
const LONGEST_IMAGES_DELAY = 300_000;

/**
 * The one push connection to the platform. It subscribes for whoever is logged in, hands each message
 * to the owner of its command and connects again by itself when it breaks, without ever giving up.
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

  /** Everything that a connection has under way; ending it leaves no socket and no timer behind. */
  private connection = Subscription.EMPTY;
  private channel: StompChannel | null = null;
  /** Those of the last subscription. */
  private headers: StompHeaders = {};
  private jackpots: PushJackpots | null = null;
  private jackpotEnabled = true;
  /** The routing keys of those that the connection has subscribed. */
  private followedJackpots = new Set<string>();
  private lateJackpots = Subscription.EMPTY;
  private resultsWanted = false;
  private initialReconnectTime = FIRST_DELAY;
  private currentReconnectTime = FIRST_DELAY;
  private connectedSince = Infinity;
  private readonly breaks = new Subject<void>();
  private reloadImagesTimeout: ReturnType<typeof setTimeout> | undefined;

  constructor() {
    const parametersService = inject(ParametersService);
    const own: Record<string, (frame: PushFrame) => void> = {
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
    Object.entries(own).forEach(([command, owner]) => this.commands.on(command, owner));
    this.breaks
      .pipe(throttleTime(CATCH_UP_DISTANCE, undefined, { leading: true, trailing: true }))
      .subscribe(() => this.reload(null));
    // A quiet channel sends nothing, so it never hears that it has died meanwhile.
    merge(onlineAgain(), awakeAgain()).subscribe(() => {
      if (!this.connection.closed) this.initializeWebSocketConnection(false, this.jackpotEnabled);
    });
  }

  /** From the next connect on; until then the channel does without jackpots. */
  followJackpots(jackpots: PushJackpots): void {
    this.jackpots = jackpots;
    jackpots.additions.subscribe(() => this.followNewJackpots(jackpots));
  }

  /**
   * Connects anew in place of any earlier connection. Whoever asks for the first one has just loaded
   * everything; after a later one, what changed in the meantime is asked for again.
   */
  initializeWebSocketConnection(first: boolean, jackpotEnabled = true): void {
    this.disconnect();
    this.jackpotEnabled = jackpotEnabled;
    let later = !first;
    this.connection = defer(() => this.initStompClient())
      .pipe(
        switchAll(),
        timeout({ first: LONGEST_CONNECT }),
        tap((connected) => this.onConnect(connected, later)),
        retry({
          delay: (error: Error) => {
            later = true;
            return this.onError(error);
          },
        }),
      )
      .subscribe();
  }

  /** Follows the match results from now on, or from the next connect on. */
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

  /** Says after every connect that the user's earlier notifications are due. */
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

  private async initStompClient(): Promise<Observable<Connected>> {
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

  /** What comes late brings a new connection, which follows them too. */
  private async loadJackpots(): Promise<void> {
    this.lateJackpots.unsubscribe();
    const { jackpots } = this;
    if (!this.jackpotEnabled || !jackpots) return;
    const loaded = new ReplaySubject<void>(1);
    this.lateJackpots = defer(() => jackpots.load())
      .pipe(untilAnswered('the jackpots'))
      .subscribe(loaded);
    await firstValueFrom(loaded.pipe(timeout(JACKPOTS_PATIENCE))).catch(() => {
      this.lateJackpots.add(loaded.subscribe(() => this.initializeWebSocketConnection(true)));
    });
  }

  private onConnect(connected: Connected, later: boolean): void {
    this.connectedSince = Date.now();
    this.channel = connected.channel;
    this.notificationHistory.next();
    this.subscribeToLive(connected);
    if (this.resultsWanted) this.subscribeOnRMQResultsTopicsIfReady();
    if (later) this.breaks.next();
  }

  private onError({ message }: Error): Observable<unknown> {
    this.channel = null;
    if (Date.now() - this.connectedSince >= HOLDING_TIME) {
      this.initialReconnectTime = FIRST_DELAY;
      this.currentReconnectTime = FIRST_DELAY;
    }
    this.connectedSince = Infinity;
    const delay = this.getReconnectTime();
    console.warn(`The push channel is down (${message}); next try in ${delay} ms`);
    return timer(delay);
  }

  private getReconnectTime(): number {
    if (this.currentReconnectTime < LONG_DELAY) {
      const sum = this.initialReconnectTime + this.currentReconnectTime;
      [this.initialReconnectTime, this.currentReconnectTime] = [this.currentReconnectTime, sum];
    }
    return this.currentReconnectTime;
  }

  private disconnect(): void {
    this.connection.unsubscribe();
    this.lateJackpots.unsubscribe();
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

  private subscribeToLive({ channel, user, headers }: Connected): void {
    const queue = `stomp-wss-${user?.uuid ?? randomText(10)}-${randomText(5)}`;
    const jackpots = this.jackpots?.routingKeys() ?? [];
    this.followedJackpots = new Set(jackpots);
    const bindings = exchangeBindings(user, storedCoUser(), jackpots);
    bindings.forEach(({ exchange, routingKey, place }, i) => {
      this.headers = {
        lang: this.locale.getLocale() ?? '',
        userUuid: user?.uuid ?? '',
        ...place,
        version: 'v3',
        id: `sub-${i}`,
        'x-queue-name': queue,
        ...headers,
      };
      channel.subscribe(`/exchange/${exchange}/${routingKey}`, this.headers);
    });
  }

  private followNewJackpots(jackpots: PushJackpots): void {
    for (const key of jackpots.routingKeys()) {
      if (!this.channel || this.followedJackpots.has(key)) continue;
      this.followedJackpots.add(key);
      this.channel.subscribe(`/exchange/VUDO_JACKPOT/${key}`, { ...this.headers, id: `sub-jackpot-${key}` });
    }
  }

  private subscribeOnRMQResultsTopicsIfReady(): void {
    for (const [id, destination] of Object.entries(RESULTS)) {
      this.channel?.subscribe(destination(this.locale.getLocale() ?? ''), { ...this.headers, id });
    }
  }

  private handleMessage(frame: PushFrame): void {
    // The session has ended, but the channel still speaks for its user.
    if (!this.authState.isAuthenticated() && this.headers['userUuid']) {
      this.initializeWebSocketConnection(false, this.jackpotEnabled);
    } else this.commands.dispatch(frame);
  }

  private reloadImages(): void {
    const delay = 1 + Math.floor(Math.random() * LONGEST_IMAGES_DELAY);
    console.log(`timeoutForReloadImagesMs - ${delay}`);
    clearTimeout(this.reloadImagesTimeout);
    this.reloadImagesTimeout = setTimeout(() => this.reload('RELOAD_IMAGES'), delay);
  }

  private heartbeat(key: string): number {
    return numberOf(this.parameters.getIcParameterValue(key)) ?? 0;
  }
}

function storedCoUser(): CoUser | null {
  try {
    return parseCoUser(localStorage.getItem('AuthState'));
  } catch {
    return null;
  }
}
