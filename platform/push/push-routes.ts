import { randomInt } from 'node:crypto';
import { WebSocketServer } from 'ws';
import type { ParameterChange } from '../editions/server-parameters.ts';
import { type Router, reply } from '../http/router.ts';
import type { Platform } from '../platform.ts';

const ENDPOINT = '/ws3/stomp';
/** SockJS clients add a server id and a session id of their own choice to the path. */
const SOCKET_PATH = new RegExp(`^${ENDPOINT}/[^/.]+/[^/.]+/websocket$`);

interface Message {
  readonly exchange: string;
  readonly routingKey?: string;
  readonly command: string;
  readonly body?: unknown;
  readonly zip?: boolean;
}

/** Invalid data that a correct broker never sends, for tests. */
const BROKEN = {
  transport: 'a["an unfinished text',
  frame: `a${JSON.stringify(['NONSENSE\nwithout a colon\n\n\0'])}`,
  body: `a${JSON.stringify(['MESSAGE\nsubscription:sub-0\nmessage-id:0\nCOMMAND:JACKPOT\n\nnot packed\0'])}`,
} as const;

export function registerPush(root: Router, { push, parameters, steering, upgrades }: Platform): void {
  root.get(`${ENDPOINT}/info`, () => ({
    websocket: true,
    cookie_needed: false,
    origins: ['*:*'],
    entropy: randomInt(2 ** 32),
  }));

  const sockets = new WebSocketServer({ noServer: true });
  upgrades.push((request, socket, head) => {
    const { pathname } = new URL(request.url ?? '/', 'http://platform');
    if (!SOCKET_PATH.test(pathname) || push.refusing) return false;
    sockets.handleUpgrade(request, socket, head, (client) => push.open(client));
    return true;
  });

  steering.post('/push/publish', ({ json }) => {
    const { exchange, routingKey = '', command, body, zip } = json<Message>();
    push.publish(exchange, routingKey, command, body, { zip });
    return {};
  });
  steering.post('/push/parameters', ({ json }) => {
    const change = json<ParameterChange>();
    if (!parameters.has(change.name)) return reply(404, { message: `No parameter ${change.name}` });
    return push.changeParameter(change);
  });
  steering.post('/push/connections', () => push.all().map((connection) => connection.describe()));
  steering.post('/push/drop', () => {
    push.all().forEach((connection) => connection.drop());
    return {};
  });
  steering.post('/push/fail', () => {
    push.all().forEach((connection) => connection.fail('The broker is going down'));
    return {};
  });
  steering.post('/push/refuse', ({ json }) => {
    push.refusing = json<boolean>();
    return {};
  });
  steering.post('/push/silence', ({ json }) => {
    push.silent = json<boolean>();
    return {};
  });
  steering.post('/push/broken/:what', ({ params }) => {
    const text = BROKEN[params['what'] as keyof typeof BROKEN];
    if (!text) return reply(404, { message: `There are ${Object.keys(BROKEN).join(', ')}` });
    push.all().forEach((connection) => connection.sendRaw(text));
    return {};
  });
}
