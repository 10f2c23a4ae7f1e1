import { type WritableSignal, computed, inject, linkedSignal, untracked } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { UserInfoService } from './user-info-service';

/** What a user types or is given on a screen. It goes with him, not with every change of his record. */
export function ofUser<T>(fresh: () => T): WritableSignal<T> {
  const user = toSignal(inject(UserInfoService).iUserInfoData, { requireSync: true });
  return linkedSignal({ source: computed(() => user()?.uuid), computation: () => untracked(fresh) });
}
