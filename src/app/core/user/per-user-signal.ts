import { type WritableSignal, computed, inject, linkedSignal, untracked } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { UserInfoService } from './user-info-service';

/**
 * Returns a signal for data of the current user, such as their input on a screen. It is reset when the user
 * changes, but not when their record is updated.
 */
export function perUserSignal<T>(initialValue: () => T): WritableSignal<T> {
  const user = toSignal(inject(UserInfoService).iUserInfoData, { requireSync: true });
  return linkedSignal({ source: computed(() => user()?.uuid), computation: () => untracked(initialValue) });
}
