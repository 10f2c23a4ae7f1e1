import assert from 'node:assert/strict';
import { EventEmitter } from 'node:events';
import { test } from 'node:test';
import type { Account } from '../../accounts/accounts.ts';
import type { Exchange } from '../../http/router.ts';
import { rejectDuplicates } from './reject-duplicates.ts';

test('rejects a repeated request after a broken connection, but not a later payment', (t) => {
  t.mock.timers.enable({ apis: ['setTimeout'] });
  const account = {} as Account;
  let payments = 0;
  const pay = rejectDuplicates((_, { response }) => {
    payments++;
    response.destroy();
    return new Promise(() => undefined);
  });
  const send = () => {
    const response = Object.assign(new EventEmitter(), { destroy: () => response.emit('close') });
    void pay(account, { request: { url: '/pay' }, body: '100', response } as unknown as Exchange);
  };
  send();
  send();
  assert.equal(payments, 1);
  t.mock.timers.tick(5000);
  send();
  assert.equal(payments, 2);
});
