import { Service, type WritableSignal, inject, signal } from '@angular/core';
import { userChanges } from '../core/user/user-changes';
import { UserInfoService } from '../core/user/user-info-service';

/**
 * What somebody has typed on the way to an account. It outlives its page, so that a look elsewhere costs
 * nobody his work; it is never stored, and nobody finds what the user before him has typed.
 */
@Service()
export class Drafts {
  private readonly drafts = new Map<string, { readonly typed: WritableSignal<unknown>; clear(): void }>();

  constructor() {
    const users = inject(UserInfoService).getUSerInfoSubs();
    userChanges(users).subscribe(() => this.drafts.forEach((draft) => draft.clear()));
  }

  /** The model of the form of that name. */
  of<T>(name: string, empty: T): WritableSignal<T> {
    const draft = this.drafts.get(name);
    if (draft) return draft.typed as WritableSignal<T>;
    const typed = signal(empty);
    this.drafts.set(name, { typed: typed as WritableSignal<unknown>, clear: () => typed.set(empty) });
    return typed;
  }
}
