/*
 * Runs recordCalls in a separate context that plays the browser page, and compares what it
 * recorded with the expected list. Data goes in before and after loading, through each kind of
 * interface.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { createContext, runInContext } from 'node:vm';
import { recordCalls } from './record-calls.ts';

/** Creates a page in which the client has already passed data before the third-party script loads. */
function pageWith(before: string) {
  const page = createContext({});
  runInContext(before, page);
  return {
    // The function goes in as source text, so using anything from its module would fail here too.
    add: (interfaces: Parameters<typeof recordCalls>[0]) =>
      runInContext(`(${recordCalls})(${JSON.stringify(interfaces)})`, page),
    run: (script: string) => runInContext(script, page),
    // Arrays from another context have other prototypes, which the strict comparison rejects; JSON
    // turns them into local ones.
    receivedCalls: () => JSON.parse(runInContext('JSON.stringify(receivedCalls)', page)),
  };
}

test('records once the data that a script receives, before and after it has loaded', () => {
  const page = pageWith(`
    dataLayer = [{ event: 'early' }];
    fbq = { queue: [['init', 1]] };
    sid = 'own';
  `);
  // The second round must not record the early entry again.
  for (let i = 0; i < 2; i++) page.add({ lists: ['dataLayer'] });
  page.add({ commands: ['fbq'], objects: ['Tracker'], reads: ['sid'] });
  page.run(`
    (function () { dataLayer.push(arguments); })('config', 'AW');
    fbq('track', undefined);
    new Tracker('a');
    Tracker.createAction('b').setData(1);
  `);
  // Reads come before the queue of fbq, as recordCalls handles them first, and undefined becomes
  // null.
  assert.deepEqual(page.receivedCalls(), [
    ['dataLayer', { event: 'early' }],
    ['sid', 'own'],
    ['fbq', 'init', 1],
    ['dataLayer', 'config', 'AW'],
    ['fbq', 'track', null],
    ['new Tracker', 'a'],
    ['Tracker.createAction', 'b'],
    ['Tracker.createAction.setData', 1],
  ]);
});
