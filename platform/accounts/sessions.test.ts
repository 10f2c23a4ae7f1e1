import assert from 'node:assert/strict';
import { test } from 'node:test';
import { startTestPlatform } from '../testing/start-test-platform.ts';

const { platform, addressOf } = startTestPlatform();
const { sessions, accounts } = platform;
const ana = accounts.byUsername('ana')!;

async function ask(path: string, headers: Record<string, string> = {}, body?: BodyInit) {
  const response = await fetch(addressOf(`/vudo${path}`), { headers, ...(body && { method: 'POST', body }) });
  const text = await response.text();
  const said = (name: string) => response.headers.get(name);
  return {
    status: response.status,
    body: text && JSON.parse(text),
    auth: said('auth'),
    token: said('auth-token'),
    rtkn: said('rtkn'),
    external: said('extknLogin'),
  };
}

const USER = '/profile/iUserInfo.json';

test('a renewed session replaces the old one', async () => {
  const { token, rtkn } = sessions.open(ana, false);
  sessions.renew('ana');
  const renewed = await ask('/parametersData.json', { 'x-auth-token': token, rtkn });
  assert.equal(renewed.auth, 'true');
  assert.equal((await ask(USER, { 'x-auth-token': token })).auth, 'false');
  const { body, token: again } = await ask(USER, { 'x-auth-token': renewed.token! });
  assert.deepEqual([body.username, again], ['ana', null]);
});

test('a remembered session can be reopened once after it has expired, by requesting the user record', async () => {
  const { token, rtkn } = sessions.open(ana, true);
  sessions.expire('ana');
  assert.equal((await ask(USER, { 'x-auth-token': token, rtkn })).auth, 'false');
  assert.equal((await ask('/parametersData.json', { rtkn })).token, null);
  const back = await ask(USER, { rtkn });
  assert.deepEqual([back.auth, back.body.username], ['true', 'ana']);
  assert.equal((await ask(USER, { rtkn })).auth, 'false');
  sessions.expire('ana');
  assert.equal((await ask(USER, { rtkn: back.rtkn! })).auth, 'true');
});

test('a logout also ends a remembered session, even after it has expired', async () => {
  for (const hasExpired of [false, true]) {
    const { token, rtkn } = sessions.open(ana, true);
    if (hasExpired) sessions.expire('ana');
    assert.equal((await ask(`/logout.html?auth-token=${token}`)).auth, 'false');
    assert.equal((await ask(USER, { rtkn })).auth, 'false', `expired: ${hasExpired}`);
  }
});

test('a session expires if it is not used, and checking for expiry does not extend it', async ({ mock }) => {
  mock.timers.enable({ apis: ['Date'], now: Date.now() });
  const { token } = sessions.open(ana, false);
  const isExpired = async () => (await ask(`/checkIfSessionExpired.json?session=${token}`)).body.data;
  mock.timers.tick(sessions.lifetime - 1);
  assert.equal((await ask(USER, { 'x-auth-token': token })).auth, 'true');
  mock.timers.tick(sessions.lifetime);
  assert.equal(await isExpired(), false);
  mock.timers.tick(1);
  assert.equal(await isExpired(), true);
  assert.equal((await ask(USER, { 'x-auth-token': token })).auth, 'false');
});

test('a one-time token opens one session, by header or through a partner', async () => {
  const external = { extkn: sessions.createOneTimeToken('ana') };
  const opened = await ask(USER, external);
  assert.deepEqual([opened.body.username, opened.external], ['ana', 'true']);
  assert.equal((await ask(USER, external)).auth, 'false');

  const login = (token: string | null) =>
    ask('/oryx/login.json', {}, JSON.stringify({ token, currency: 'EUR', version: '2' }));
  const token = sessions.createOneTimeToken('ana');
  const answers = [await login(null), await login(token), await login(token)];
  assert.deepEqual(
    answers.map(({ body }) => body.vudoResponseStatus),
    ['ERROR', 'OK', 'ERROR'],
  );
  assert.equal((await ask(USER, { 'x-auth-token': answers[1]!.body.data.token })).body.username, 'ana');
});

test('a login is refused with the status of the account', async () => {
  const refused = accounts.all().filter(({ refusal }) => refusal);
  const refusals = [ana, ...refused].map(async ({ username, password }) => {
    const form = new URLSearchParams({ j_username: username, j_password: password });
    const { status, body } = await ask('/loginProcess', {}, form);
    return [username, status, body.status];
  });
  assert.deepEqual(await Promise.all(refusals), [
    ['ana', 200, undefined],
    ['inactive', 401, '1'],
    ['elsewhere', 401, '2'],
    ['unavailable', 503, '4'],
    ['excluded', 401, '5'],
    ['excluded-for-good', 401, '5'],
    ['outdated', 401, '6'],
    ['locked', 401, '7'],
  ]);
  const wrong = new URLSearchParams({ j_username: 'outdated', j_password: 'wrong' });
  assert.equal((await ask('/loginProcess', {}, wrong)).body.status, '3');
});

test('a POST request from another site is rejected', async () => {
  const cookie = { Cookie: 'lang=sr; XSRF-TOKEN=X1' };
  const cases: [headers: Record<string, string>, status: number][] = [
    [{}, 401],
    [{ Origin: 'https://outside.example' }, 403],
    [cookie, 403],
    [{ ...cookie, 'X-XSRF-TOKEN': 'X2' }, 403],
    [{ ...cookie, 'X-XSRF-TOKEN': 'X1' }, 401],
  ];
  for (const [headers, status] of cases) {
    assert.equal((await ask('/loginProcess', headers, new URLSearchParams())).status, status);
  }
});
