import { describe, expect, it } from 'vitest';
import { merged, unreadCount, withArrived } from './notification-list';
import type { UserNotification } from './user-notification';

const notice = (uuid: string, createdTime: number, read = true) =>
  ({ uuid, createdTime, read }) as UserNotification;
const uuids = (list: readonly UserNotification[]) => list.map(({ uuid }) => uuid).join(' ');
const many = Array.from({ length: 20 }, (_, i) => notice(`s${i}`, 100 - i));

describe('the list of notifications', () => {
  it('starts with the one that has just come, and drops the last of too many', () => {
    const list = withArrived(many, notice('new', 1));
    expect(uuids(list.slice(0, 2))).toBe('new s0');
    expect([list.length, list.at(-1)!.uuid, unreadCount(list)]).toEqual([20, 's18', 1]);
    expect(withArrived(list, notice('s5', 500))).toBe(list);
  });

  it.each([
    ['nothing twice', [notice('a', 5)], [notice('a', 9), notice('b', 7), notice('b', 7)], null, 'b a'],
    ['what is older where it belongs', [notice('a', 5)], [notice('b', 3), notice('c', 8)], null, 'c a b'],
    ['after those of the same moment', [notice('a', 5)], [notice('b', 5)], null, 'a b'],
    ['nothing from before the clearing', [], [notice('a', 4), notice('b', 5)], 5, 'b'],
  ])('takes of the platform’s own %s', (_, stored, incoming, cleared, expected) => {
    expect(uuids(merged(stored, incoming, cleared))).toBe(expected);
  });

  it('keeps the newest twenty of a merge', () => {
    const list = merged(many, [notice('old', 1), notice('new', 200, false)], null);
    expect([uuids(list.slice(0, 2)), list.length, unreadCount(list)]).toEqual(['new s0', 20, 1]);
  });
});
