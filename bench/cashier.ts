import type { AddressInfo } from 'node:net';
import { type Browser, chromium } from '@playwright/test';
import { createPlatform } from '../platform/create-platform.ts';
import { diceOf, pick, shuffled } from '../platform/offer/dice.ts';
import { findBrowser } from '../tools/find-browser.ts';
import { must } from '../tools/run.ts';
import { FAULTS, repeatNews } from './cashier/faults.ts';
import { Payer } from './cashier/payer.ts';
import { WAYS } from './cashier/ways.ts';
import type { Figures } from './run.ts';

const PAYERS = Number(process.env['PAYERS'] ?? 6);
const EACH = Math.ceil(Number(process.env['CASHIER'] ?? 500) / PAYERS);

interface Outcome {
  payments: number;
  calledBack: number;
  unfinished: number;
  missing: number;
  doubled: number;
  lies: number;
}

/**
 * Makes deposits and withdrawals with all payment methods on the screen of a phone, while the connection, the
 * bank and the phone fail at random. Half of the users have a second tab open. Every payment has a different
 * amount, by which it is found in the platform's records.
 */
export async function run(): Promise<Figures> {
  await must('node', ['tools/build.ts']);
  const browser = await chromium.launch({ executablePath: await findBrowser() });
  const start = performance.now();
  const outcomes = await Promise.all(Array.from({ length: PAYERS }, (_, payer) => payAll(browser, payer)));
  await browser.close();
  const sum = (figure: keyof Outcome) => outcomes.reduce((all, outcome) => all + outcome[figure], 0);
  return {
    'deposits and withdrawals': EACH * PAYERS,
    'moved once, by the books': sum('payments'),
    'withdrawals called back': sum('calledBack'),
    'given up by their payer': sum('unfinished'),
    'money taken but not credited': sum('missing'),
    'money taken twice': sum('doubled'),
    'payments of which a screen told something else than the books': sum('lies'),
    seconds: Math.round((performance.now() - start) / 1000),
  };
}

async function payAll(browser: Browser, number: number): Promise<Outcome> {
  const { server, platform } = createPlatform({
    edition: 'korrs',
    showcase: true,
    client: 'dist/client/browser',
  });
  await new Promise<void>((resolve) => server.listen(0, resolve));
  const address = `http://localhost:${(server.address() as AddressInfo).port}`;
  for (const name of ['ana', 'boris'])
    platform.money.change(platform.accounts.byUsername(name)!, { balance: 500_000 });
  if (number % 3 === 0) repeatNews(platform.push);
  const dice = diceOf('cashier', number);
  const payer = await Payer.enter(browser, address, platform, dice, 1 + (number % 2));
  const outcome = { payments: 0, calledBack: 0, unfinished: 0, missing: 0, doubled: 0, lies: 0 };
  const expected: { name: string; amount: number; times: number; told: unknown[] }[] = [];
  let names: string[] = [];
  for (let payment = 0; payment < EACH; payment++) {
    if (!names.length) names = shuffled(Object.keys(WAYS), dice);
    const name = names.pop()!;
    const amount = 301 + payment;
    const fault = pick(FAULTS, dice);
    const isDone = await payer.pay(WAYS[name]!, amount, fault);
    const isCalledBack = payer.hasRequest && (await payer.endWithdrawal()) === 'called back';
    if (!isDone) outcome.unfinished++;
    if (isCalledBack) outcome.calledBack++;
    if (payer.lies.length) outcome.lies++;
    if (!isDone || payer.lies.length)
      console.error(`${amount}, ${name}: ${isDone ? 'done' : 'given up'}`, fault, payer.lies, payer.story);
    expected.push({ name, amount, times: isDone && !isCalledBack ? 1 : 0, told: [fault, ...payer.story] });
  }
  // Check this at the end, because a payment could be booked a second time until then.
  for (const { name, amount, times, told } of expected) {
    const moved = payer.timesMoved(WAYS[name]!, amount);
    if (moved === times) outcome.payments += times;
    else console.error(`${amount}, ${name}: moved ${moved} times in place of ${times}`, told);
    if (moved > times) outcome.doubled += moved - times;
    if (moved < times) outcome.missing++;
  }
  await payer.close();
  server.closeAllConnections();
  server.close();
  return outcome;
}
