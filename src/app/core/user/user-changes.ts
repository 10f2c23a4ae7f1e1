import { type BehaviorSubject, type Observable, distinctUntilChanged, filter, map, skip, take } from 'rxjs';
import type { IUserInfo } from './user-info';

/** Emits whenever somebody else, or nobody, takes the place of the logged-in user. */
export function userChanges(users: Observable<IUserInfo | null>): Observable<string | undefined> {
  return users.pipe(
    map((user) => user?.uuid),
    distinctUntilChanged(),
    skip(1),
  );
}

/**
 * Emits once somebody else has logged in in the place of who is here now, whose affairs do not concern him. The end
 * of a session alone is no such thing: it may come back.
 */
export function replacementOf(users: BehaviorSubject<IUserInfo | null>): Observable<IUserInfo | null> {
  const former = users.value?.uuid;
  return users.pipe(
    filter((user) => !!former && !!user && user.uuid !== former),
    take(1),
  );
}
