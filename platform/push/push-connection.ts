import type { WebSocket } from 'ws';
import type { Account } from '../accounts/accounts.ts';
import { matchesRoutingKey } from './routing-key.ts';
import {
  STOMP_VERSIONS,
  StompError,
  type StompFrame,
  type StompVersion,
  parseFrame,
  writeFrame,
} from './stomp-frame.ts';

interface Subscription {
  readonly id: string;
  readonly exchange: string;
  readonly pattern: string;
  /** `false` if the user has no right to this exchange. The subscription then exists, but gets no messages. */
  readonly open: boolean;
  readonly headers: Readonly<Record<string, string>>;
}

const EXCHANGES = [
  'VUDO_ALL',
  'VUDO_CO_PARAMETER_ROOT',
  'VUDO_CO_PARAMETER_GROUP',
  'VUDO_CO_PARAMETER_LOCATION',
  'VUDO_CO_PARAMETER_TERMINAL',
  'VUDO_CO_PARAMETER_IUSER',
  'VUDO_LIVE_USER',
  'VUDO_JACKPOT',
  'VUDO_OFFICIAL_RESULTS',
  'VUDO_ES_RESULTS',
];
/** The routing keys of these exchanges are users. Only that user gets the messages. */
const USER_EXCHANGES = ['VUDO_CO_PARAMETER_IUSER', 'VUDO_LIVE_USER'];

/**
 * In ms: interval of the transport's own heart-beats, and shortest interval of STOMP heart-beats in both
 * directions.
 */
const TRANSPORT_HEARTBEAT_INTERVAL = 25_000;
const HEARTBEAT_INTERVAL = 5_000;

/** What a connection needs from its broker. */
interface Broker {
  readonly instanceCode: string;
  readonly silent: boolean;
  accountOf(token: string | undefined): Account | null;
}

/** Connection to one client. STOMP frames are sent as strings in the JSON arrays of SockJS, over a WebSocket. */
export class PushConnection {
  private readonly socket: WebSocket;
  private readonly broker: Broker;
  private readonly subscriptions = new Map<string, Subscription>();
  private readonly timers: NodeJS.Timeout[] = [];
  private connectHeaders: Readonly<Record<string, string>> | null = null;
  private version: StompVersion = '1.0';
  private account: Account | null = null;
  private lastHeard = Date.now();
  private messages = 0;

  constructor(socket: WebSocket, broker: Broker) {
    this.socket = socket;
    this.broker = broker;
    socket.on('message', (data) => this.receive(String(data)));
    socket.on('close', () => this.timers.forEach(clearInterval));
    this.sendRaw('o');
    this.every(TRANSPORT_HEARTBEAT_INTERVAL, () => this.sendRaw('h'));
  }

  deliver(
    exchange: string,
    routingKey: string,
    headers: Readonly<Record<string, string>>,
    body: string,
  ): void {
    // A queue gets a message only once, even if several of its subscriptions match.
    const served = new Set<string>();
    for (const { id, ...subscription } of this.subscriptions.values()) {
      const queue = subscription.headers['x-queue-name'] ?? id;
      const matches =
        subscription.open &&
        subscription.exchange === exchange &&
        matchesRoutingKey(subscription.pattern, routingKey);
      if (!matches || served.has(queue)) continue;
      served.add(queue);
      this.send({
        command: 'MESSAGE',
        headers: {
          subscription: id,
          'message-id': `${id}@${++this.messages}`,
          destination: `/exchange/${exchange}/${routingKey}`,
          ...headers,
          'content-length': String(Buffer.byteLength(body)),
        },
        body,
      });
    }
  }

  /** Sends text without any framing, so that tests can send invalid data. */
  sendRaw(text: string): void {
    if (!this.broker.silent && this.socket.readyState === this.socket.OPEN) this.socket.send(text);
  }

  /** Closes the connection like a network failure, without a closing message. */
  drop(): void {
    this.socket.terminate();
  }

  fail(reason: string): void {
    const headers = { message: reason, version: STOMP_VERSIONS.join(',') };
    this.send({ command: 'ERROR', headers });
    this.sendRaw('c[3000,"Go away!"]');
    this.socket.close();
  }

  /** Returns the client's headers and subscriptions, without its session token. */
  describe() {
    return {
      connect: withoutToken(this.connectHeaders ?? {}),
      subscriptions: [...this.subscriptions.values()].map(({ headers }) => withoutToken(headers)),
    };
  }

  private receive(data: string): void {
    if (this.broker.silent) return;
    this.lastHeard = Date.now();
    try {
      for (const text of textsOf(data)) {
        const frame = parseFrame(text, this.version);
        if (frame) this.handle(frame);
      }
    } catch (error) {
      if (!(error instanceof StompError)) throw error;
      console.warn(`Push client refused: ${error.message}`);
      this.fail(error.message);
    }
  }

  private handle(frame: StompFrame): void {
    const { command, headers } = frame;
    const connecting = command === 'CONNECT' || command === 'STOMP';
    if (connecting === !!this.connectHeaders) throw new StompError(`${command} is not allowed now`);
    if (connecting) return this.connect(headers);
    if (command === 'SUBSCRIBE') this.subscribe(headers);
    else if (command === 'UNSUBSCRIBE') this.unsubscribe(headers);
    else if (command !== 'DISCONNECT') throw new StompError(`The broker does not support ${command}`);
    if (headers['receipt']) this.send({ command: 'RECEIPT', headers: { 'receipt-id': headers['receipt'] } });
    if (command === 'DISCONNECT') this.socket.close();
  }

  private connect(headers: Readonly<Record<string, string>>): void {
    const offered = (headers['accept-version'] ?? '1.0').split(',');
    const version = STOMP_VERSIONS.find((candidate) => offered.includes(candidate));
    if (!version) throw new StompError('No common version of the protocol');
    if (!headers['username']) throw new StompError('The username is missing');
    if (headers['instanceCode'] !== this.broker.instanceCode) throw new StompError('Unknown instance');
    const beats = /^(\d+),(\d+)$/.exec(headers['heart-beat'] ?? '0,0');
    if (!beats) throw new StompError('The heart-beat must be two numbers');

    this.account = this.broker.accountOf(headers['auth-token']);
    this.connectHeaders = headers;
    this.version = version;
    this.send({
      command: 'CONNECTED',
      headers: {
        version,
        'heart-beat': `${HEARTBEAT_INTERVAL},${HEARTBEAT_INTERVAL}`,
        server: 'korvan-platform',
      },
    });
    if (version !== '1.0') this.startHeartbeats(Number(beats[1]), Number(beats[2]));
  }

  /**
   * A side only sends heart-beats if it can and the other side wants them. The longer of the two intervals
   * applies.
   */
  private startHeartbeats(clientSends: number, clientWants: number): void {
    if (clientWants) this.every(Math.max(HEARTBEAT_INTERVAL, clientWants), () => this.sendText('\n'));
    if (!clientSends) return;
    const interval = Math.max(HEARTBEAT_INTERVAL, clientSends);
    this.every(interval, () => {
      if (Date.now() - this.lastHeard > 2 * interval) this.drop();
    });
  }

  private subscribe(headers: Readonly<Record<string, string>>): void {
    const { id, destination = '' } = headers;
    const [, exchange = '', pattern = ''] = /^\/exchange\/([^/]+)\/(.*)$/.exec(destination) ?? [];
    if (!id || this.subscriptions.has(id)) throw new StompError('A subscription needs a unique id');
    if (!EXCHANGES.includes(exchange)) throw new StompError(`There is no "${destination}"`);
    // Don't respond with an ERROR: it would end the whole connection of a client whose session has just expired.
    const open = !USER_EXCHANGES.includes(exchange) || pattern === this.account?.info.uuid;
    if (!open) console.warn(`Push: ${this.account?.username ?? 'a visitor'} has no access to ${exchange}`);
    this.subscriptions.set(id, { id, exchange, pattern, open, headers });
  }

  private unsubscribe({ id }: Readonly<Record<string, string>>): void {
    if (!id || !this.subscriptions.delete(id)) throw new StompError(`Nothing is subscribed as "${id}"`);
  }

  private send(frame: StompFrame): void {
    this.sendText(writeFrame(frame, this.version));
  }

  private sendText(text: string): void {
    this.sendRaw(`a${JSON.stringify([text])}`);
  }

  private every(interval: number, step: () => void): void {
    this.timers.push(setInterval(step, interval).unref());
  }
}

function textsOf(data: string): string[] {
  try {
    return [JSON.parse(data)].flat().map(String);
  } catch {
    throw new StompError('The message is not valid JSON');
  }
}

function withoutToken(headers: Readonly<Record<string, string>>): Record<string, string> {
  return Object.fromEntries(Object.entries(headers).filter(([name]) => name !== 'auth-token'));
}
