import { Service, type WritableSignal, inject, signal } from '@angular/core';
import { userChanges } from '../core/user/user-changes';
import { UserInfoService } from '../core/user/user-info-service';

/**
 * What somebody has typed on the way to an account. It outlives its page, so that a look elsewhere costs
 * nobody his work, and a session that ends meanwhile: its user finds it when he is back. It is never stored, and
 * nobody finds what the user before him has typed.
 */
@Service()
export class Drafts {
  private readonly users = inject(UserInfoService).iUserInfoData;
  private readonly drafts = new Map<string, WritableSignal<unknown>>();

  /** The model of the form of that name. */
  of<T>(name: string, empty: T): WritableSignal<T> {
    const draft = this.drafts.get(name);
    if (draft) return draft as WritableSignal<T>;
    const typed = signal(empty);
    this.drafts.set(name, typed as WritableSignal<unknown>);
    const left = new Map<string, T>();
    let owner = this.users.value?.uuid;
    userChanges(this.users).subscribe((user) => {
      if (owner) left.set(owner, typed());
      typed.set((user && left.get(user)) || empty);
      owner = user;
    });
    return typed;
  }
}
