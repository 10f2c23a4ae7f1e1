import { type BehaviorSubject, type Observable, distinctUntilChanged, filter, map, skip, take } from 'rxjs';
import type { IUserInfo } from './user-info';

/** Emits the uuid of the new user on every login, and `undefined` on logout. */
export function userChanges(users: Observable<IUserInfo | null>): Observable<string | undefined> {
  return users.pipe(
    map((user) => user?.uuid),
    distinctUntilChanged(),
    skip(1),
  );
}

/**
 * Emits once, when a different user has logged in. Does not emit when the session ends, as the same user may log
 * in again.
 */
export function nextDifferentUser(users: BehaviorSubject<IUserInfo | null>): Observable<IUserInfo | null> {
  const previousUuid = users.value?.uuid;
  return users.pipe(
    filter((user) => !!previousUuid && !!user && user.uuid !== previousUuid),
    take(1),
  );
}
