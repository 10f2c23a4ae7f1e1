/*
 * Exercises identity checks, face tokens and document reviews directly on one platform object,
 * without HTTP. The tests share that platform and its accounts, so a status changed by one test is
 * still there for the next unless something resets it. Each test looks users up by name and then
 * compares their record, or the return value of a call, with the expected one.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { createPlatform } from '../create-platform.ts';

const { platform } = createPlatform({ edition: 'korrs', client: 'dist/none' });
const { accounts, identity, documents } = platform;

test('a check updates the user record, and after three failures no further one is allowed', () => {
  const user = accounts.byUsername('undocumented')!;
  for (const refusal of [null, null, 406]) {
    identity.end(identity.open(user, '/'), 'failed');
    assert.equal(identity.refusalOf(user), refusal);
  }
  assert.equal(user.info['documentStatus'], 0);
  // Opening works although refusalOf now says 406, because open does not ask it; the routes do.
  const check = identity.open(user, '/');
  identity.end(check, 'passed');
  assert.deepEqual([user.info['identificationStatus'], user.info['documentStatus']], [2, 1]);
  // The three failures still count, but the verified status is tested first, so the answer is 409
  // and not 406.
  assert.equal(identity.refusalOf(user), 409);
  assert.equal(identity.find(check.id), undefined);
});

test('a recognised face is valid for one login, and only with all of its tokens', () => {
  const ana = accounts.byUsername('ana')!;
  const face = identity.recognise(ana);
  const fields = { sessionId: face.interviewId, ...face };
  // A wrong token must not use up the face, or the next line would fail.
  assert.equal(identity.redeem(new URLSearchParams({ ...fields, token: 'x' })), null);
  assert.equal(identity.redeem(new URLSearchParams(fields)), ana);
  assert.equal(identity.redeem(new URLSearchParams(fields)), null);
});

test('a reviewed document changes the status of the user, or is requested again', () => {
  accounts.reset();
  for (const [username, isAccepted, changed] of [
    ['undocumented', false, [0, null]],
    ['undocumented', true, [1, null]],
    ['unverified', true, [1, 2]],
  ] as const) {
    const user = accounts.byUsername(username)!;
    documents.receive(user, 'JVBERi');
    assert.equal(documents.decide(user, isAccepted), true);
    assert.equal(documents.decide(user, isAccepted), false);
    assert.deepEqual([user.info['documentStatus'], user.info['identificationStatus']], changed);
  }
});

test('a reset cancels the notification of a failed check', ({ mock }) => {
  // The mocked clock has to be in place before the check fails, because that is when the 3000 ms
  // delay starts.
  mock.timers.enable({ apis: ['setTimeout'] });
  const send = mock.method(platform.notifications, 'send');
  identity.end(identity.open(accounts.byUsername('undocumented')!, '/'), 'failed');
  identity.reset();
  mock.timers.tick(60_000);
  assert.equal(send.mock.callCount(), 0);
});
