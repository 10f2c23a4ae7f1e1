/*
 * Runs the push service with the real STOMP client and `SockJsSocket` against a simulated broker
 * that replaces the global `WebSocket`. A test connects, lets the broker accept, push or fail, and
 * then compares the frames the client sent, the sockets it opened and the reloads it announced.
 * Time is simulated, so promises and delays proceed only when a test advances the timers. The list
 * of opened sockets is shared by all tests and starts empty in each.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { AuthStateService } from '../session/auth-state-service';
import { VersionInfoService } from '../session/version-info-service';
import { AppSettings } from '../settings/app-settings';
import { ParametersService } from '../settings/parameters-service';
import { LocaleStateService } from '../texts/locale-state-service';
import type { IUserInfo } from '../user/user-info';
import { UserInfoService } from '../user/user-info-service';
import { PushCommands } from './push-commands';
import type { PushJackpots } from './push-jackpots';
import type { ReloadKind } from './reload-kind';
import { WebsocketService } from './websocket-service';

type Headers = Record<string, string>;

/** A socket to a broker that the test simulates. The broker sends STOMP in SockJS frames. */
class BrokerSocket {
  static opened: BrokerSocket[] = [];
  readyState = 0;
  /**
   * `SockJsSocket` assigns both handlers right after construction. Calling them is how the broker
   * side reaches the client.
   */
  onmessage?: (event: { data: string }) => void;
  onclose?: (event: object) => void;
  readonly frames: { command: string; headers: Headers }[] = [];

  constructor(readonly url: string) {
    BrokerSocket.opened.push(this);
  }

  send(data: string): void {
    const [command, ...lines] = (JSON.parse(data) as string[]).join('').split('\n\n')[0]!.split('\n');
    // Splits at the first colon only, because a value can contain more of them: `info:Platform:
    // Browser (…)` must keep everything after `info:`.
    const headers = lines.map((line) => /^(.*?):(.*)$/.exec(line)!.slice(1));
    this.frames.push({ command: command!, headers: Object.fromEntries(headers) });
  }

  /**
   * Doesn't call `onclose`, like a socket on a dead network. `SockJsSocket` must therefore report
   * the end by itself, or a replaced or failed connection would seem open.
   */
  close(): void {
    this.readyState = 3;
  }

  /**
   * Wraps one STOMP frame in a SockJS list: "a", then a JSON array with the text. The blank line
   * ends the headers and the NUL character ends the frame.
   */
  receiveFrame(command: string, headers: Headers = {}, body = ''): void {
    const lines = Object.entries(headers).map(([name, value]) => `${name}:${value}\n`);
    const frame = `${command}\n${lines.join('')}\n${body}\0`;
    this.onmessage?.({ data: `a${JSON.stringify([frame])}` });
  }

  /**
   * The order matters: the SockJS frame "o" makes the client send CONNECT, and CONNECTED answers
   * that. `readyState` must be 1 before, because `SockJsSocket` passes it on once it has opened.
   */
  async accept(): Promise<void> {
    this.readyState = 1;
    this.onmessage?.({ data: 'o' });
    this.receiveFrame('CONNECTED', { version: '1.2' });
    await settled();
  }

  /**
   * The subscription id has no influence here, since the channel gives the messages of all
   * subscriptions to the same callback. The header `COMMAND` alone selects the handler.
   */
  push(COMMAND: string, body = ''): void {
    this.receiveFrame('MESSAGE', { subscription: 'sub-0', COMMAND }, body);
  }

  fail(): void {
    this.readyState = 3;
    this.onclose?.({});
  }

  sent(command: string): Headers[] {
    return this.frames.filter((frame) => frame.command === command).map(({ headers }) => headers);
  }
}

/**
 * Advancing by 0 ms leaves the clock where it is, but lets pending promise callbacks run, such as
 * those before a socket is created.
 */
const settled = () => vi.advanceTimersByTimeAsync(0);
const sockets = () => BrokerSocket.opened;
const last = () => BrokerSocket.opened.at(-1)!;

describe('WebsocketService', () => {
  let service: WebsocketService;
  let auth: AuthStateService;
  let user: IUserInfo | null;
  let jackpots: PushJackpots;
  let additions: Subject<void>;
  let updateParameter: ReturnType<typeof vi.fn>;
  let reloads: (ReloadKind | null)[];

  // Loads the module while the timers are still real. The dynamic import in the service then finds
  // it in the module cache and finishes within `settled`.
  beforeAll(() => import('./stomp-channel'));

  beforeEach(() => {
    vi.useFakeTimers();
    vi.stubGlobal('WebSocket', BrokerSocket);
    vi.spyOn(console, 'warn').mockReturnValue();
    BrokerSocket.opened = [];
    user = null;
    updateParameter = vi.fn();
    additions = new Subject();
    jackpots = { load: async () => undefined, catchUp: vi.fn(), routingKeys: () => [], additions };
    const userInfo = { getIUserInfo: async () => user };
    const version = {
      getClientVersion: () => ({ key: 'mobileVersion', value: '4.12.0' }),
      getClientPlatform: () => 'Browser',
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: ParametersService, useValue: { updateParameter } },
        { provide: UserInfoService, useValue: userInfo },
        { provide: VersionInfoService, useValue: version },
      ],
    });
    const settings = TestBed.inject(AppSettings);
    settings.properties = { instanceCode: 'korrs' };
    // Must be set before the service is injected below, because the service reads the server
    // address in a field initializer.
    settings.icParams = { vudo2wssAppUrl: 'https://push.example' };
    TestBed.inject(LocaleStateService).setLocale('sr');
    auth = TestBed.inject(AuthStateService);
    service = TestBed.inject(WebsocketService);
    service.setJackpots(jackpots);
    reloads = [];
    service.getReloadSubject().subscribe((kind) => reloads.push(kind));
  });

  afterEach(() => vi.useRealTimers());

  const ana = { uuid: 'u-1', username: 'ana', group: 'ONLINE', location: 'WEB', terminal: 'T7' } as IUserInfo;
  // Call it before `connect`. The service asks for the user only while there is a session, so a
  // test needs both the user and the token.
  const logIn = () => {
    user = ana;
    auth.setToken('secret', 'r', 'u', 'c');
  };
  // The first wait is needed because the service creates its socket asynchronously; before that,
  // `last()` would return an earlier socket or nothing.
  const connect = async (first = true) => {
    service.initializeWebSocketConnection(first);
    await settled();
    await last().accept();
    return last();
  };
  const destinations = (socket: BrokerSocket) =>
    socket.sent('SUBSCRIBE').map(({ destination }) => destination!.replace('/exchange/', ''));

  describe('subscriptions', () => {
    it('subscribes visitors to the messages for everybody', async () => {
      jackpots.routingKeys = () => ['11', 'EGT'];
      // An unreadable record counts as no second user, so it must not prevent the connection or
      // add a subscription.
      localStorage.setItem('AuthState', '{broken');
      const socket = await connect();
      expect(socket.url).toMatch(/^wss:\/\/push\.example\/ws3\/stomp\/\d{3}\/\w+\/websocket$/);
      // Without a user, the group and the location are empty, which leaves destinations ending in
      // "/". An empty terminal gets no subscription.
      expect(destinations(socket)).toEqual([
        'VUDO_ALL/#',
        'VUDO_CO_PARAMETER_ROOT/#',
        'VUDO_CO_PARAMETER_GROUP/',
        'VUDO_CO_PARAMETER_LOCATION/',
        'VUDO_JACKPOT/11',
        'VUDO_JACKPOT/EGT',
      ]);
      expect(socket.sent('CONNECT')[0]).toEqual({
        username: 'anonymous',
        mobileVersion: '4.12.0',
        info: 'Platform: Browser (mobileVersion: 4.12.0)',
        instanceCode: 'korrs',
        'accept-version': '1.2,1.1,1.0',
        'heart-beat': '0,0',
      });
    });

    it('subscribes to jackpots that are added later, once per connection', async () => {
      jackpots.routingKeys = () => ['11'];
      // There is no channel yet, so this must neither subscribe nor mark the key as subscribed.
      // The first four destinations of a visitor are fixed; jackpots follow from index 4.
      additions.next();
      const socket = await connect();
      jackpots.routingKeys = () => ['11', '21'];
      additions.next();
      additions.next();
      expect(destinations(socket).slice(4)).toEqual(['VUDO_JACKPOT/11', 'VUDO_JACKPOT/21']);
      expect(destinations(await connect()).slice(4)).toEqual(['VUDO_JACKPOT/11', 'VUDO_JACKPOT/21']);
    });

    it('subscribes users to their own exchanges and those of the stored second user, with one queue and gapless ids', async () => {
      logIn();
      localStorage.setItem('AuthState', JSON.stringify({ iUserUuid: 'u-2', group: 'SHOPS' }));
      const socket = await connect();
      expect(destinations(socket).slice(2)).toEqual([
        'VUDO_CO_PARAMETER_GROUP/ONLINE',
        'VUDO_CO_PARAMETER_LOCATION/WEB',
        'VUDO_CO_PARAMETER_TERMINAL/T7',
        'VUDO_CO_PARAMETER_IUSER/u-1',
        'VUDO_LIVE_USER/u-1',
        'VUDO_LIVE_USER/u-2',
      ]);
      const sent = socket.sent('SUBSCRIBE');
      expect(sent.map(({ id }) => id)).toEqual(sent.map((_, i) => `sub-${i}`));
      expect(new Set(sent.map((headers) => headers['x-queue-name'])).size).toBe(1);
      expect(sent[0]!['x-queue-name']).toMatch(/^stomp-wss-u-1-[0-9a-z]{5}$/);
      expect(sent[0]).toMatchObject({ lang: 'sr', userUuid: 'u-1', group: 'ONLINE', 'auth-token': 'secret' });
      // The last subscription belongs to the second user: the position comes from the stored
      // record, with '' for the absent location, while `userUuid` remains that of the logged-in
      // user.
      expect(sent.at(-1)).toMatchObject({ userUuid: 'u-1', group: 'SHOPS', location: '', version: 'v3' });
    });
  });

  describe('reconnecting', () => {
    /** Lets each new socket fail, and returns the delays until the next one. */
    const delaysOfFailures = async (count: number) => {
      const delays: number[] = [];
      for (let i = 0; i < count; i++) {
        const [before, start] = [sockets().length, Date.now()];
        // Reports one failure twice, as an ERROR frame and as a closed socket. The first report
        // ends the attempt, so the second must not use up another delay.
        last().receiveFrame('ERROR', { message: 'no' });
        last().fail();
        // Goes from timer to timer, so the clock stands exactly at the moment when the new socket
        // appears.
        while (sockets().length === before) await vi.advanceTimersToNextTimerAsync();
        delays.push(Date.now() - start);
      }
      return delays;
    };

    it('reconnects after growing delays, once per failure even if it is reported several times', async () => {
      await connect();
      expect(await delaysOfFailures(7)).toEqual([2000, 3000, 5000, 8000, 13000, 13000, 13000]);
      expect(sockets()).toHaveLength(8);
      await last().accept();
      // 30 seconds make the connection stable, so the next failure resets the count and the delays
      // start at 2000 again. The attempts above were never accepted and couldn't reset it.
      await vi.advanceTimersByTimeAsync(30_000);
      expect(await delaysOfFailures(2)).toEqual([2000, 3000]);
    });

    it('reconnects after growing delays and reloads once a minute while the broker refuses subscriptions', async () => {
      await connect();
      const start = Date.now();
      const delays: number[] = [];
      while (Date.now() - start < 100_000) {
        delays.push(...(await delaysOfFailures(1)));
        await last().accept();
      }
      expect(delays.slice(0, 7)).toEqual([2000, 3000, 5000, 8000, 13000, 13000, 13000]);
      // The reconnects succeed 2, 5, 10, 18, 31, 44, 57, 70, 83, 96 and 109 s after the start. The
      // first reloads at once, and the throttle emits again at 62 s. What came after that is held
      // back until 122 s, hence the third reload below.
      expect(reloads).toEqual([null, null]);
      await vi.advanceTimersByTimeAsync(600_000);
      expect(reloads).toEqual([null, null, null]);
    });

    it('reloads everything that may have changed, except after the first connect', async () => {
      const socket = await connect();
      expect(reloads).toEqual([]);
      socket.fail();
      await vi.advanceTimersByTimeAsync(2000);
      expect(reloads).toEqual([]);
      await last().accept();
      expect(reloads).toEqual([null]);
    });

    it.each([
      ['an unfinished list', 'a["MESSAGE'],
      [
        'an invalid frame',
        `a${JSON.stringify(['NONSENSE\nno colon\n\n\0', 'MESSAGE\nsubscription:sub-0\n\n\0'])}`,
      ],
    ])('reconnects after %s, as a message may be lost', async (_, data) => {
      const socket = await connect();
      // Bypasses `receiveFrame` to send raw data. The unfinished list fails in `SockJsSocket`, the
      // invalid frame in the STOMP client; both must close the socket at once.
      socket.onmessage!({ data });
      expect(socket.readyState).toBe(3);
      await vi.advanceTimersByTimeAsync(2000);
      expect(sockets()).toHaveLength(2);
    });

    it('reconnects after the device was asleep or offline, even if the connection was not closed', async () => {
      await connect();
      await vi.advanceTimersByTimeAsync(600_000);
      expect(sockets()).toHaveLength(1);
      // Moves the clock without running any timers, as if the device had slept. The ten minutes
      // before had running timers and must not count as sleep.
      vi.setSystemTime(Date.now() + 600_000);
      await vi.advanceTimersByTimeAsync(30_000);
      expect(sockets()).toHaveLength(2);
      await last().accept();
      window.dispatchEvent(new Event('online'));
      await settled();
      expect(sockets()).toHaveLength(3);
      // Only the second connection was accepted as a reconnect. The third is still waiting for the
      // broker, so it has not caused a reload.
      expect(reloads).toEqual([null]);
    });

    it('reconnects if the broker does not respond', async () => {
      service.initializeWebSocketConnection(true);
      // The attempt times out after 30,000 ms, and the first reconnect delay adds 2000 ms.
      await vi.advanceTimersByTimeAsync(30_000 + 2000);
      expect(sockets()).toHaveLength(2);
      expect(sockets()[0]!.readyState).toBe(3);
    });

    it('connects without jackpots if they load too slowly, and subscribes when they have loaded', async () => {
      let finishLoading = () => {};
      // The first request fails and the second stays open until `finishLoading` is called. The
      // limit of 3000 ms covers both, so the socket appears exactly then.
      const load = vi.spyOn(jackpots, 'load').mockRejectedValueOnce(new Error('no answer'));
      load.mockReturnValueOnce(new Promise((resolve) => (finishLoading = resolve)));
      service.initializeWebSocketConnection(true);
      await vi.advanceTimersByTimeAsync(2999);
      expect(sockets()).toHaveLength(0);
      await vi.advanceTimersByTimeAsync(1);
      await last().accept();
      expect(destinations(last())).toContain('VUDO_ALL/#');
      expect(jackpots.catchUp).not.toHaveBeenCalled();

      jackpots.routingKeys = () => ['11'];
      finishLoading();
      await settled();
      // Jackpots that load late are added to the open connection instead of causing a new one.
      expect(sockets()).toHaveLength(1);
      expect(destinations(last())).toContain('VUDO_JACKPOT/11');
      expect(jackpots.catchUp).toHaveBeenCalledOnce();
      expect(reloads).toEqual([]);

      load.mockClear();
      service.initializeWebSocketConnection(true, false);
      await settled();
      expect(load).not.toHaveBeenCalled();
    });

    it('does not reconnect a connection that has been replaced', async () => {
      const first = await connect();
      // Leaves a reconnect timer pending, which the next `connect` must cancel. Otherwise a
      // further socket would appear after 2000 ms.
      first.fail();
      const second = await connect();
      const third = await connect();
      expect(second.sent('DISCONNECT')).toHaveLength(1);
      expect(second.readyState).toBe(3);
      // A replaced socket can still deliver data. `SockJsSocket` ignores it after `close`, so
      // neither the command nor the failure may have an effect.
      second.push('RELOAD_IPARAMS');
      second.fail();
      await vi.advanceTimersByTimeAsync(60_000);
      expect(sockets()).toEqual([first, second, third]);
      expect(reloads).toEqual([]);
    });
  });

  it('reconnects as a visitor after the session has ended', async () => {
    logIn();
    const socket = await connect();
    auth.setToken(null, null, null, 'c');
    // The first message reveals that the session is over and replaces the connection instead of
    // being handled. The old socket is closed by then, so the second message is dropped and
    // doesn't cause another connect.
    socket.push('RELOAD_IPARAMS');
    socket.push('RELOAD_BET_DATA');
    await settled();
    expect(sockets()).toHaveLength(2);
    expect(reloads).toEqual([]);
    await last().accept();
    expect(last().sent('CONNECT')[0]!['username']).toBe('anonymous');
    expect(last().sent('CONNECT')[0]).not.toHaveProperty('auth-token');
    last().push('RELOAD_IPARAMS');
    // The `null` comes from the reconnect. The command is handled this time, because the headers
    // of the visitor's subscriptions have an empty `userUuid`.
    expect(reloads).toEqual([null, 'RELOAD_IPARAMS']);
  });

  describe('results', () => {
    const results = (socket: BrokerSocket) => destinations(socket).filter((name) => name.includes('RESULTS'));

    it('subscribes while a results page is open, and again after a reconnect', async () => {
      // Without a channel, this only records the wish; the subscriptions are sent on connect.
      service.subscribeOnRMQResultsTopics();
      const socket = await connect();
      expect(results(socket)).toEqual(['VUDO_OFFICIAL_RESULTS/?.sr', 'VUDO_ES_RESULTS/?']);
      expect(socket.sent('SUBSCRIBE').at(-1)).toMatchObject({ id: 'sub-es', version: 'v3' });
      socket.fail();
      await vi.advanceTimersByTimeAsync(2000);
      await last().accept();
      expect(results(last())).toHaveLength(2);

      service.unsubscribeOnRMQResultsTopics();
      service.unsubscribeOnRMQResultsTopics();
      expect(last().sent('UNSUBSCRIBE')).toEqual([{ id: 'sub-official' }, { id: 'sub-es' }]);
      service.subscribeOnRMQResultsTopics();
      // Sent frames are never removed from the list: two come from the reconnect and two from
      // subscribing again.
      expect(results(last())).toHaveLength(4);
    });

    it('does not subscribe if the page is left before the channel has connected', async () => {
      service.subscribeOnRMQResultsTopics();
      service.unsubscribeOnRMQResultsTopics();
      expect(results(await connect())).toEqual([]);
    });
  });

  describe('messages', () => {
    it('passes each message to the handler of its command, even if another handler throws', async () => {
      const owner = vi.fn();
      vi.spyOn(console, 'error').mockReturnValue();
      TestBed.inject(PushCommands).on('ES_RESULT', owner);
      TestBed.inject(PushCommands).on('JACKPOT', () => {
        throw new Error('broken');
      });
      const notifications: unknown[] = [];
      service
        .getNotificationMessageReceived()
        .subscribe(({ message, history }) => notifications.push([message.body, history]));
      const socket = await connect();
      // The handler throws here, yet the messages after it must still arrive. `UNKNOWN` has no
      // handler and is dropped silently.
      socket.push('JACKPOT');
      socket.push('UNKNOWN');
      socket.push('ES_RESULT', 'results');
      socket.push('IUSER_NOTIFICATIONS', 'new');
      socket.push('NOTIFICATION_HISTORY', 'old');
      socket.push('CO_PARAMETERS', '"packed"');
      socket.push('RELOAD_ALL_TRANSLATIONS');
      expect(owner.mock.calls[0]![0].body).toBe('results');
      expect(notifications).toEqual([['new', false], ['old', true]]); // prettier-ignore
      expect(updateParameter).toHaveBeenCalledWith('"packed"');
      expect(reloads).toEqual(['RELOAD_ALL_TRANSLATIONS']);
    });

    it('reloads the images after a random delay, and only once after several commands', async () => {
      const socket = await connect();
      vi.spyOn(console, 'log').mockReturnValue();
      // Mocked only after connecting, because `SockJsSocket` also calls `Math.random`. The values
      // give delays of 150,001 and 300,000 ms. The second command cancels the first timer, so
      // nothing happens until 300,000 ms.
      vi.spyOn(Math, 'random').mockReturnValueOnce(0.5).mockReturnValueOnce(0.99999999);
      socket.push('RELOAD_IMAGES');
      socket.push('RELOAD_IMAGES');
      await vi.advanceTimersByTimeAsync(299_999);
      expect(reloads).toEqual([]);
      await vi.advanceTimersByTimeAsync(1);
      expect(reloads).toEqual(['RELOAD_IMAGES']);
    });
  });
});
