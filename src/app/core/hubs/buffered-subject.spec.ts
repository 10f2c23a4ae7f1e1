import { expect, it } from 'vitest';
import { BufferedSubject } from './buffered-subject';

it('buffers values until the first subscriber, which alone receives them', () => {
  const taps = new BufferedSubject<number>();
  const received: string[] = [];
  taps.next(1);
  taps.next(2);
  taps.asObservable().subscribe((tap) => received.push(`first ${tap}`));
  taps.asObservable().subscribe((tap) => received.push(`second ${tap}`));
  taps.next(3);
  expect(received).toEqual(['first 1', 'first 2', 'first 3', 'second 3']);
});
