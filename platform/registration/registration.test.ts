/*
 * Tests the registration and the replacement of passwords through HTTP requests to a running test
 * platform. The tests share this platform and what they change in it stays changed, so they work
 * on different accounts. Codes, links and captcha tokens are taken directly from the platform's
 * objects, in place of a real mailbox or captcha. Within a test the order matters, because many
 * steps rely on what the previous ones created or used up.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { startTestPlatform } from '../testing/start-test-platform.ts';
import { isPersonalNumber } from './personal-number.ts';

const { platform, addressOf } = startTestPlatform();

async function ask(method: string, path: string, body?: object | URLSearchParams, token?: string) {
  // With a form as the body, `fetch` sets the content type itself, and a JSON header would
  // override it.
  const isForm = body instanceof URLSearchParams;
  const response = await fetch(addressOf(`/vudo${path}`), {
    method,
    headers: {
      ...(!isForm && { 'content-type': 'application/json' }),
      ...(token && { 'x-auth-token': token }),
    },
    ...(body && { body: isForm ? body : JSON.stringify(body) }),
  });
  const text = await response.text();
  // `JSON.parse` throws on an empty string, so an empty body becomes `null`.
  return { status: response.status, answer: text ? JSON.parse(text) : null };
}

test('a visitor registers, activates the account by e-mail, logs in and completes the registration', async () => {
  const email = 'nova@example.com';
  const password = 'lozinka1';
  const first = { email, password, termsAndConditions: true, privacy: true, notMinor: true };
  const send = async (path: string, form: object, token?: string) => {
    // A token is good for one request, so each attempt needs a new one, even after a rejected
    // form.
    const captcha = platform.captcha.issue('registration');
    const response = await ask('PUT', `/register/${path}-step.html?captcha=${captcha}`, form, token);
    return response.answer.vudoResponseStatus;
  };
  const logIn = () =>
    ask('POST', '/loginProcess', new URLSearchParams({ j_username: email, j_password: password }));

  // The rejected forms use the same address as the valid one. If either had created an account,
  // the third request would fail like the fourth, which finds the address taken.
  assert.equal(await send('first', { ...first, password: 'short' }), 'ERROR');
  assert.equal(await send('first', { ...first, notMinor: false }), 'ERROR');
  assert.equal(await send('first', first), 'OK');
  assert.equal(await send('first', first), 'ERROR');
  // The password is right, but the account still has the refusal with status '1' that `open()`
  // gave it.
  assert.deepEqual((await logIn()).answer.status, '1');

  // Has to be read before the activation, which removes the mail from the map.
  const { id, em, code } = platform.registrations.mailTo(platform.accounts.byUsername(email)!)!;
  const activate = async (fields: Record<string, string>) => {
    const response = await ask('POST', '/user/activate.html', new URLSearchParams({ id, em, ...fields }));
    return response.answer.vudoResponseStatus;
  };
  // The link is right and only the code has a digit too many. This failure keeps the mail, so the
  // next attempt can succeed.
  assert.equal(await activate({ code: `${code}0` }), 'ERROR');
  assert.equal(await activate({ code }), 'OK');
  // `activate()` accepts a link without a code, so this fails only because the mail has been used.
  assert.equal(await activate({}), 'ERROR');

  const { token } = (await logIn()).answer;
  // Asks anew on each call, because the status goes from 1 to `null` with the second step.
  const record = async () => (await ask('GET', '/profile/iUserInfo.json', undefined, token)).answer;
  assert.equal((await record()).registrationStatus, 1);
  const second = {
    password,
    country: 'RS',
    personalNumber: '0101990710008',
    idNumber: '123',
    birthDay: 1,
    birthMonth: 1,
    birthYear: 1990,
    gender: 'M',
    city: 'Novi Sad',
    zip: '21000',
    street: 'Dunavska',
    streetNumber: '14a',
    phoneNumber: '+381640001',
    politician: false,
    secretQuestion: 'Ime prvog ljubimca?',
    secretAnswer: 'Žuća',
  };
  const taken = platform.accounts.byUsername('ana')!.details['personalNumber'];
  // Each fault replaces one field of a form that is valid otherwise. The birth year makes the
  // visitor too young on any day of the year: in 2026 it is 2009, and 1 January 2009 plus 18 years
  // is 1 January 2027.
  for (const fault of [
    { personalNumber: '0101990710009' },
    { personalNumber: taken },
    { birthYear: new Date().getFullYear() - 17 },
    { secretAnswer: '' },
    { password: 'lozinka2' },
  ]) {
    assert.equal(await send('second', { ...second, ...fault }, token), 'ERROR', JSON.stringify(fault));
  }
  assert.equal(await send('second', second, token), 'OK');
  assert.equal((await record()).registrationStatus, null);
});

test('a captcha token is valid for one request of the type that it was issued for', async () => {
  const send = async (captcha: string) =>
    (await ask('PUT', `/register/first-step.html?captcha=${captcha}`, {})).answer.message;
  // An empty token yields the message to compare with, so the test doesn't depend on its wording.
  const robot = await send('');
  const token = platform.captcha.issue('registration');
  // The empty form is still refused, but for another reason, and the token is used up by it.
  assert.notEqual(await send(token), robot);
  assert.equal(await send(token), robot);
  assert.equal(await send(platform.captcha.issue('login')), robot);
  // A token of the type 'box' is accepted for the registration too, unlike one for 'login'.
  assert.notEqual(await send(platform.captcha.issue('box')), robot);
});

test('a forgotten password can be replaced once, with the link or the code from the e-mail', async () => {
  const logIn = async (name: string, password: string) =>
    (await ask('POST', '/loginProcess', new URLSearchParams({ j_username: name, j_password: password })))
      .status;
  const forget = (email: string) =>
    ask(
      'POST',
      '/rasswordRecovery.html',
      new URLSearchParams({ email, return: 'https://elsewhere.example/x' }),
    );
  // The answers must be equal, so that nobody can learn from them which addresses have an account.
  // The second call also sends the mail that is read next.
  assert.deepEqual(await forget('nobody@example.com'), await forget('outdated@example.com'));

  const { page } = platform.mailbox.lastTo('outdated@example.com')!;
  const put = async (newPassword: string, reNewPassword = newPassword) => {
    const body = new URLSearchParams({ newPassword, reNewPassword });
    return (await fetch(page!, { method: 'POST', body })).text();
  };
  // Neither a short password nor two different ones use up the link, as the valid attempt below
  // shows.
  await put('short');
  await put('nova12345', 'nova12346');
  assert.equal(await logIn('outdated', 'korvan123'), 401);
  assert.match(await put('nova12345'), /href="\/"/);
  // The link has been used, so the password from the first success must remain.
  await put('druga12345');
  assert.equal(await logIn('outdated', 'nova12345'), 200);

  const byCode = (code?: string) => {
    const form = { username: 'boris', code, newPassword: 'nova12345', reNewPassword: 'nova12345' };
    return ask('POST', '/register/resetpassword-secondstep.json', form);
  };
  // `JSON.stringify` drops an undefined `code`, so the form is sent without this field.
  assert.equal((await byCode()).answer.vudoResponseStatus, 'ERROR');
  await ask('POST', '/register/resetpassword-firststep.json', new URLSearchParams({ username: 'boris' }));
  assert.equal(
    (await byCode(platform.mailbox.lastTo('boris@example.com')!.code)).answer.vudoResponseStatus,
    'OK',
  );
  assert.equal(await logIn('boris', 'nova12345'), 200);
});

test('a personal number contains a valid date and a check digit', () => {
  // The second number differs from the first only in its check digit, the third names 30 February,
  // the fourth has 12 digits and the last contains letters.
  const numbers = ['0101990710008', '0101990710009', '3002990710005', '010199071000', '0101990710oo5'];
  assert.deepEqual(numbers.map(isPersonalNumber), [true, false, false, false, false]);
});
