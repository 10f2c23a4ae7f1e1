import { type Browser, chromium } from '@playwright/test';
import { seededRandom, pick, shuffled } from '../platform/offer/seeded-random.ts';
import { findBrowser } from '../tools/find-browser.ts';
import { runOrExit } from '../tools/run.ts';
import { FAULTS, repeatPushMessages } from './cashier/faults.ts';
import { PaymentUser } from './cashier/payment-user.ts';
import { PAYMENT_METHODS } from './cashier/payment-methods.ts';
import { startPlatform } from './local-platform.ts';
import type { Figures } from './run.ts';

const USERS = Number(process.env['PAYERS'] ?? 6);
const PAYMENTS_PER_USER = Math.ceil(Number(process.env['CASHIER'] ?? 500) / USERS);

interface Outcome {
  payments: number;
  cancelled: number;
  unfinished: number;
  missing: number;
  duplicates: number;
  displayErrors: number;
}

/**
 * Makes deposits and withdrawals with all payment methods on the screen of a phone, while the connection, the
 * bank and the phone fail at random. Half of the users have a second tab open. Every payment has a different
 * amount, by which it is found in the platform's records.
 */
export async function run(): Promise<Figures> {
  await runOrExit('node', ['tools/build.ts']);
  const browser = await chromium.launch({ executablePath: await findBrowser() });
  const start = performance.now();
  const outcomes = await Promise.all(Array.from({ length: USERS }, (_, number) => payAll(browser, number)));
  await browser.close();
  const sum = (figure: keyof Outcome) => outcomes.reduce((all, outcome) => all + outcome[figure], 0);
  return {
    'deposits and withdrawals': PAYMENTS_PER_USER * USERS,
    'booked exactly once': sum('payments'),
    'withdrawals cancelled': sum('cancelled'),
    'abandoned by the user': sum('unfinished'),
    'money taken but not credited': sum('missing'),
    'money taken twice': sum('duplicates'),
    'payments with a wrong message on a screen': sum('displayErrors'),
    seconds: Math.round((performance.now() - start) / 1000),
  };
}

async function payAll(browser: Browser, number: number): Promise<Outcome> {
  const { platform, address, stopPlatform } = await startPlatform({ showcase: true });
  for (const name of ['ana', 'boris'])
    platform.money.change(platform.accounts.byUsername(name)!, { balance: 500_000 });
  if (number % 3 === 0) repeatPushMessages(platform.push);
  const dice = seededRandom('cashier', number);
  const user = await PaymentUser.logIn(browser, address, platform, dice, 1 + (number % 2));
  const outcome = { payments: 0, cancelled: 0, unfinished: 0, missing: 0, duplicates: 0, displayErrors: 0 };
  const expected: { name: string; amount: number; times: number; log: unknown[] }[] = [];
  let names: string[] = [];
  for (let payment = 0; payment < PAYMENTS_PER_USER; payment++) {
    if (!names.length) names = shuffled(Object.keys(PAYMENT_METHODS), dice);
    const name = names.pop()!;
    const amount = 301 + payment;
    const fault = pick(FAULTS, dice);
    const isDone = await user.pay(PAYMENT_METHODS[name]!, amount, fault);
    const isCancelled = user.hasRequest && (await user.endWithdrawal()) === 'cancelled';
    if (!isDone) outcome.unfinished++;
    if (isCancelled) outcome.cancelled++;
    if (user.displayErrors.length) outcome.displayErrors++;
    if (!isDone || user.displayErrors.length)
      console.error(
        `${amount}, ${name}: ${isDone ? 'done' : 'abandoned'}`,
        fault,
        user.displayErrors,
        user.log,
      );
    expected.push({ name, amount, times: isDone && !isCancelled ? 1 : 0, log: [fault, ...user.log] });
  }
  // Check this at the end, because a payment could be booked a second time until then.
  for (const { name, amount, times, log } of expected) {
    const bookings = user.countBookings(PAYMENT_METHODS[name]!, amount);
    if (bookings === times) outcome.payments += times;
    else console.error(`${amount}, ${name}: booked ${bookings} times instead of ${times}`, log);
    if (bookings > times) outcome.duplicates += bookings - times;
    if (bookings < times) outcome.missing++;
  }
  await user.close();
  stopPlatform();
  return outcome;
}
