import { expect, it } from 'vitest';
import { BufferedSubject } from './buffered-subject';

it('buffers values until the first subscriber, which alone receives them', () => {
  const taps = new BufferedSubject<number>();
  const heard: string[] = [];
  taps.next(1);
  taps.next(2);
  taps.asObservable().subscribe((tap) => heard.push(`first ${tap}`));
  taps.asObservable().subscribe((tap) => heard.push(`second ${tap}`));
  taps.next(3);
  expect(heard).toEqual(['first 1', 'first 2', 'first 3', 'second 3']);
});
