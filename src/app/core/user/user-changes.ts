import { type Observable, distinctUntilChanged, map, skip } from 'rxjs';
import type { IUserInfo } from './user-info';

/** Emits whenever somebody else, or nobody, takes the place of the logged-in user. */
export function userChanges(users: Observable<IUserInfo | null>): Observable<string | undefined> {
  return users.pipe(
    map((user) => user?.uuid),
    distinctUntilChanged(),
    skip(1),
  );
}
