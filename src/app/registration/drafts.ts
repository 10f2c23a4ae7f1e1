import { Service, type WritableSignal, inject, signal } from '@angular/core';
import { userChanges } from '../core/user/user-changes';
import { UserInfoService } from '../core/user/user-info-service';

/**
 * Keeps the input of the registration forms in memory, so that it isn't lost when the user visits another page,
 * or when their session ends and they log in again. It is never stored on the device, and other users don't see
 * it.
 */
@Service()
export class Drafts {
  private readonly users = inject(UserInfoService).iUserInfoData;
  private readonly drafts = new Map<string, WritableSignal<unknown>>();

  /** Returns the form model with this name. */
  of<T>(name: string, empty: T): WritableSignal<T> {
    const draft = this.drafts.get(name);
    if (draft) return draft as WritableSignal<T>;
    const typed = signal(empty);
    this.drafts.set(name, typed);
    const typedByUser = new Map<string, T>();
    let previous = this.users.value?.uuid;
    userChanges(this.users).subscribe((current) => {
      if (previous) typedByUser.set(previous, typed());
      typed.set((current && typedByUser.get(current)) || empty);
      previous = current;
    });
    return typed;
  }
}
