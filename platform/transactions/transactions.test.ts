import assert from 'node:assert/strict';
import { test } from 'node:test';
import { startTestPlatform } from '../testing/start-test-platform.ts';
import type { Transaction } from '../accounts/transaction.ts';

const { ask, steer } = startTestPlatform();

test('the transactions on all pages add up to the current balance', async () => {
  await steer('tickets/first');
  const sums = { INTERNET: 0, FB: 0 };
  const seen = new Set<number>();
  for (const accountType of ['INTERNET', 'FB'] as const) {
    let startId: unknown = null;
    do {
      const filter = { accountType, transactionHistoryView: 'ALL', startId };
      const page = await ask('ana', '/profile/transactionHistory.html', JSON.stringify(filter));
      for (const transaction of page.transactionsWithCount.transactions as readonly Transaction[]) {
        sums[accountType] += transaction.reservationType === 'IN' ? transaction.amount : -transaction.amount;
        assert.ok(!seen.has(transaction.id));
        seen.add(transaction.id);
      }
      startId = page.startIdNext;
    } while (startId !== null);
  }
  assert.ok(seen.size > 5000);
  assert.equal(sums.INTERNET.toFixed(2), '12500.00');
  assert.equal(sums.FB.toFixed(2), '500.00');
});

test('returns the details of external tickets only to their owner', async () => {
  await steer('tickets/first');
  const filter = { accountType: 'INTERNET', transactionHistoryView: 'ALL' };
  const { transactionsWithCount } = await ask(
    'ana',
    '/profile/transactionHistory.html',
    JSON.stringify(filter),
  );
  const { externalTicketId, amount } = (transactionsWithCount.transactions as readonly Transaction[]).find(
    ({ provider, application, reservationType }) =>
      provider === 'ELBET' && application !== 'Rocketman' && reservationType === 'OUT',
  )!;
  const path = `/profile/ticketDetailsById.json?ticketId=${externalTicketId}`;
  assert.equal((await ask('ana', path))[0].TicketAmount, amount);
  assert.equal(await ask('boris', path), null);
});
