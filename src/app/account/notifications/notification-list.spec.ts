import { describe, expect, it } from 'vitest';
import { mergeNotifications, unreadCount, addNotification } from './notification-list';
import type { UserNotification } from './user-notification';

const notice = (uuid: string, createdTime: number, read = true) =>
  ({ uuid, createdTime, read }) as UserNotification;
const uuids = (list: readonly UserNotification[]) => list.map(({ uuid }) => uuid).join(' ');
const many = Array.from({ length: 20 }, (_, i) => notice(`s${i}`, 100 - i));

describe('notification list', () => {
  it('adds a new notification at the top and drops the oldest above the limit', () => {
    const list = addNotification(many, notice('new', 1));
    expect(uuids(list.slice(0, 2))).toBe('new s0');
    expect([list.length, list.at(-1)!.uuid, unreadCount(list)]).toEqual([20, 's18', 1]);
    expect(addNotification(list, notice('s5', 500))).toBe(list);
  });

  it.each([
    ['without duplicates', [notice('a', 5)], [notice('a', 9), notice('b', 7), notice('b', 7)], null, 'b a'],
    ['sorted by time', [notice('a', 5)], [notice('b', 3), notice('c', 8)], null, 'c a b'],
    ['after stored ones of the same time', [notice('a', 5)], [notice('b', 5)], null, 'a b'],
    ['without those from before the list was cleared', [], [notice('a', 4), notice('b', 5)], 5, 'b'],
  ])('merges the notifications from the platform %s', (_, stored, incoming, cleared, expected) => {
    expect(uuids(mergeNotifications(stored, incoming, cleared))).toBe(expected);
  });

  it('keeps the newest 20 after a merge', () => {
    const list = mergeNotifications(many, [notice('old', 1), notice('new', 200, false)], null);
    expect([uuids(list.slice(0, 2)), list.length, unreadCount(list)]).toEqual(['new s0', 20, 1]);
  });
});
