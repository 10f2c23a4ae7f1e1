/*
 * Tests the checks of one field against a platform whose responses the test controls. Fake timers
 * make the debounce and the timeout exact. `type` changes the input and lets time pass, `answer`
 * settles one recorded request, and `state` sums up the field as pending, fine or its first error
 * message.
 */
import { Injector, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { form, required } from '@angular/forms/signals';
import { Subject, defer } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { VudoResponse } from '../../core/session/vudo-response';
import { platformCheck } from './platform-check';

const FINE: VudoResponse = { vudoResponseStatus: 'OK' };
const refusal = (message: string): VudoResponse => ({ vudoResponseStatus: 'ERROR', message });

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** A form with a number and its country. `asked` contains the requests to the platform. */
function setUp() {
  const typed = signal({ number: '', country: 'RS' });
  const asked = new Map<string, Subject<VudoResponse>>();
  // `defer` creates and records the subject only on subscription, so `asked` shows what was really
  // sent, not what was merely prepared. Asking the same question again replaces the old subject,
  // and `answer` then reaches the newest request.
  const ask = (what: string) =>
    defer(() => {
      const response = new Subject<VudoResponse>();
      asked.set(what, response);
      return response;
    });
  const fields = form(
    typed,
    (path) => {
      required(path.number);
      platformCheck(path.number, ({ value, valueOf }) => ({
        notValid: ask(`format of ${value()} in ${valueOf(path.country)}`),
        notAvailable: ask(`owner of ${value()}`),
      }));
    },
    { injector: TestBed.inject(Injector) },
  );
  const state = () => {
    const number = fields.number();
    if (number.pending()) return 'pending';
    return number.valid() ? 'fine' : number.errors()[0]!.message;
  };
  // The first tick lets the form notice the change before the clock moves. The second one passes
  // on what the timers have produced, and the advance by 0 ms lets pending promises settle.
  const pass = async (time: number) => {
    TestBed.tick();
    await vi.advanceTimersByTimeAsync(time);
    TestBed.tick();
    await vi.advanceTimersByTimeAsync(0);
  };
  const type = async (change: Partial<ReturnType<typeof typed>>, rest = 500) => {
    typed.update((before) => ({ ...before, ...change }));
    await pass(rest);
  };
  const answer = async (what: string, response: VudoResponse) => {
    asked.get(what)!.next(response);
    asked.get(what)!.complete();
    await pass(0);
  };
  return { asked, answer, pass, state, type };
}

it('waits until the user stops typing, and uses only the responses for the current input', async () => {
  const { asked, answer, state, type } = setUp();
  // The empty field breaks the `required` rule, whose error has no message here, hence
  // `undefined`.
  expect(state()).toBeUndefined();
  // Both pauses are shorter than the debounce of 500 ms, and the second change starts the wait
  // anew. So nothing has been sent after 800 ms in total.
  await type({ number: '1' }, 400);
  await type({ number: '12' }, 400);
  expect([asked.size, state()]).toEqual([0, 'pending']);
  await type({ number: '123' });
  await type({ number: '1234' });
  expect([...asked.keys()]).toEqual([
    'format of 123 in RS',
    'owner of 123',
    'format of 1234 in RS',
    'owner of 1234',
  ]);
  // These responses belong to the outdated input 123, so the refusal must not show up at the
  // field.
  await answer('format of 123 in RS', refusal('wrong'));
  await answer('owner of 123', FINE);
  expect(state()).toBe('pending');
  // One refusal doesn't end the check, as both responses are awaited. The format is listed before
  // the owner, so "wrong" wins over "taken" although it arrives later.
  await answer('owner of 1234', refusal('taken'));
  expect(state()).toBe('pending');
  await answer('format of 1234 in RS', refusal('wrong'));
  expect(state()).toBe('wrong');

  // The number stays the same, but the checks read the country, so both requests are sent again.
  await type({ country: 'MK' });
  await answer('format of 1234 in MK', FINE);
  await answer('owner of 1234', refusal('taken'));
  expect(state()).toBe('taken');
});

it('accepts the field if the requests fail or time out', async () => {
  const { asked, pass, state, type } = setUp();
  await type({ number: '1' });
  expect(state()).toBe('pending');
  // The format request fails at once, while the owner request gets no answer and runs into the
  // timeout of 5000 ms. Both count as accepted.
  asked.get('format of 1 in RS')!.error(new Error('offline'));
  await pass(5000);
  expect(state()).toBe('fine');
});
