import assert from 'node:assert/strict';
import { afterEach, test } from 'node:test';
import { inflateSync } from 'node:zlib';
import { Client, type IFrame, type IMessage, type StompHeaders } from '@stomp/stompjs';
import { SockJsSocket } from '../../src/app/core/push/sockjs-socket.ts';
import type { Account } from '../accounts/accounts.ts';
import { startTestPlatform } from '../testing/start-test-platform.ts';

/** Runs the broker on a real port, and connects with the client's own transport. */
const { platform, addressOf } = startTestPlatform();
const { push, accounts, sessions, parameters } = platform;
const [ana, boris] = accounts.all() as [Account, Account];
let clients: Client[] = [];

afterEach(async () => {
  await Promise.all(clients.map((client) => client.deactivate()));
  clients = [];
});

/** Resolves with the connected client, or rejects with the reason for the failure. */
function connect(headers: StompHeaders = {}, options: Partial<Client> = {}): Promise<Client> {
  const client = new Client({
    reconnectDelay: 0,
    heartbeatIncoming: 0,
    heartbeatOutgoing: 0,
    connectHeaders: { username: 'ana', instanceCode: 'korrs', ...headers },
    webSocketFactory: () => new SockJsSocket(addressOf('/ws3/stomp')),
    ...options,
  });
  clients.push(client);
  return new Promise((resolve, reject) => {
    client.onConnect = () => resolve(client);
    client.onStompError = (frame: IFrame) => reject(new Error(frame.headers['message']));
    client.onWebSocketClose = () => reject(new Error('closed'));
    client.activate();
  });
}

/** Subscribes, and waits until the broker has confirmed it. */
async function subscribe(
  client: Client,
  destinations: string[],
  headers: StompHeaders = {},
): Promise<IMessage[]> {
  const received: IMessage[] = [];
  const taken = destinations.map((destination, i) => {
    const receipt = `taken-${i}`;
    client.subscribe(destination, (message) => received.push(message), { ...headers, receipt });
    return new Promise((resolve) => client.watchForReceipt(receipt, resolve));
  });
  await Promise.all(taken);
  return received;
}

async function until(condition: () => boolean): Promise<void> {
  for (let tries = 0; !condition(); tries++) {
    assert.ok(tries < 200, 'timed out');
    await new Promise((resolve) => setTimeout(resolve, 10));
  }
}

const unpack = (text: string) => JSON.parse(inflateSync(Buffer.from(text, 'base64')).toString());

test('a message reaches all subscriptions that match its key, but each queue only once', async () => {
  const info = 'Platform: Browser (mobileVersion: 4.12.0)';
  const client = await connect({ info });
  const received = await subscribe(
    client,
    ['/exchange/VUDO_ALL/#', '/exchange/VUDO_JACKPOT/71', '/exchange/VUDO_OFFICIAL_RESULTS/?.sr'],
    { 'x-queue-name': 'one', info },
  );
  await subscribe(client, ['/exchange/VUDO_JACKPOT/*'], { 'x-queue-name': 'one' });
  await subscribe(client, ['/exchange/VUDO_JACKPOT/'], { 'x-queue-name': 'one' });

  push.publish('VUDO_JACKPOT', '72.1', 'JACKPOT', { for: 'nobody' });
  push.publish('VUDO_JACKPOT', '71', 'JACKPOT', { amount: 'č 7:5' });
  push.publish('VUDO_OFFICIAL_RESULTS', '?.en', 'OFFICIAL_RESULT', []);
  push.publish('VUDO_OFFICIAL_RESULTS', 'S.sr', 'OFFICIAL_RESULT', []);
  push.publish('VUDO_OFFICIAL_RESULTS', '?.sr', 'OFFICIAL_RESULT', [1]);
  push.publish('VUDO_ALL', 'any.key', 'EGT_JACKPOT', { data: 1 }, { zip: false });
  await until(() => received.length > 2);

  assert.deepEqual(
    received.map(({ headers }) => [headers['COMMAND'], headers['ZIP']]),
    [
      ['JACKPOT', 'T'],
      ['OFFICIAL_RESULT', 'T'],
      ['EGT_JACKPOT', 'F'],
    ],
  );
  assert.deepEqual(unpack(received[0]!.body), { amount: 'č 7:5' });
  assert.equal(received[2]!.body, '{"data":1}');

  const [described] = push.all().map((connection) => connection.describe());
  assert.equal(described!.connect['info'], info);
  assert.equal(described!.subscriptions[0]!['info'], info);
});

test("a user's exchange only delivers messages to that user's session", async () => {
  const { token } = sessions.open(ana, false);
  const destination = `/exchange/VUDO_LIVE_USER/${ana.info.uuid}`;
  const own = await subscribe(await connect({ 'auth-token': token }), [destination]);
  const others = await Promise.all(
    ['', 'made-up', sessions.open(boris, false).token].map(async (other) =>
      subscribe(await connect({ 'auth-token': other }), [destination, '/exchange/VUDO_ALL/#']),
    ),
  );

  push.sendToUser(ana.info.uuid, 'IUSER_NOTIFICATIONS', { private: true });
  push.publish('VUDO_ALL', '', 'RELOAD_APP', null);
  await until(() => own.length > 0 && others.every((heard) => heard.length > 0));
  assert.equal(own[0]!.headers['COMMAND'], 'IUSER_NOTIFICATIONS');
  others.forEach((heard) =>
    assert.deepEqual(
      heard.map(({ headers }) => headers['COMMAND']),
      ['RELOAD_APP'],
    ),
  );
  assert.ok(!JSON.stringify(push.all().map((connection) => connection.describe())).includes(token));
});

test('an invalid request is answered with an ERROR frame', async () => {
  await assert.rejects(connect({ instanceCode: 'korme' }), /Unknown instance/);
  await assert.rejects(connect({ username: '' }), /username/);
  const versions = { supportedVersions: () => '3.0', protocolVersions: () => [] };
  await assert.rejects(connect({}, { stompVersions: versions as never }), /No common version/);

  const client = await connect();
  const failed = new Promise<IFrame>((resolve) => (client.onStompError = resolve));
  client.subscribe('/exchange/VUDO_UNKNOWN/#', () => undefined);
  assert.match((await failed).headers['message']!, /There is no "\/exchange\/VUDO_UNKNOWN/);
  await until(() => push.all().length === 0);
});

test('heart-beats are sent at the interval that the client requests', async ({ mock }) => {
  mock.timers.enable({ apis: ['setInterval'] });
  let beats = 0;
  await connect({}, { heartbeatIncoming: 7000, onHeartbeatReceived: () => beats++ });
  await connect();
  mock.timers.tick(6999);
  mock.timers.tick(1);
  await until(() => beats > 0);
  assert.equal(beats, 1);
});

test('a client notices when it is refused or disconnected', async () => {
  push.refusing = true;
  await assert.rejects(connect(), /closed/);
  push.refusing = false;

  const client = await connect();
  const closed = new Promise((resolve) => (client.onWebSocketClose = resolve));
  push.all().forEach((connection) => connection.drop());
  await closed;
});

test('a changed parameter is pushed to the users that it applies to', async () => {
  const { token } = sessions.open(ana, false);
  const client = await connect({ 'auth-token': token });
  const heard = await subscribe(client, [
    '/exchange/VUDO_CO_PARAMETER_ROOT/#',
    '/exchange/VUDO_CO_PARAMETER_GROUP/ONLINE',
    `/exchange/VUDO_CO_PARAMETER_IUSER/${ana.info.uuid}`,
  ]);
  const name = 'VUDO_SHOW_JACKPOT';
  const target = ana.info.uuid;
  const valueOf = (account: Account | null) => parameters.valuesFor(account).parameterValueMap[name];

  push.changeParameter({ name, level: 'GROUP', target: 'ONLINE', value: false });
  push.changeParameter({ name, level: 'GROUP', target: 'SHOPS', value: true });
  push.changeParameter({ name, level: 'IUSER', target, value: true });
  assert.deepEqual(valueOf(ana), { value: true, level: 'IUSER' });
  assert.deepEqual(valueOf(boris), { value: false, level: 'GROUP' });
  assert.deepEqual(valueOf(null), { value: true, level: 'ROOT' });
  push.changeParameter({ name, level: 'IUSER', target });
  push.changeParameter({ name: 'B_VALUTA', level: 'ROOT', value: 'EUR' });

  await until(() => heard.length > 3);
  const updates = heard.map(({ body }) => unpack(JSON.parse(body)));
  const { key } = updates[0];
  assert.equal(parameters.valuesFor(ana).parameterTypeMap[key]!.name, name);
  assert.deepEqual(updates, [
    { key, level: 'GROUP', previousLevel: 'ROOT', value: 'N' },
    { key, level: 'IUSER', previousLevel: 'GROUP', value: 'D' },
    { key, level: 'GROUP', previousLevel: 'IUSER', value: 'N' },
    { key: updates[3].key, level: 'ROOT', previousLevel: 'ROOT', value: 'EUR' },
  ]);
});
