import { Directive, effect, inject, signal, untracked } from '@angular/core';
import { FormRoot } from '@angular/forms/signals';

/** Takes the user of a form that can't be sent, or was sent and refused, to the first field that is wrong. */
@Directive({ selector: 'form[formRoot]', host: { '(submit)': 'attempt.set($event)' } })
export class FirstFault {
  protected readonly attempt = signal<Event | null>(null);

  constructor() {
    const root = inject<FormRoot<unknown>>(FormRoot);
    effect(() => {
      const form = root.fieldTree()();
      if (!this.attempt() || form.submitting()) return;
      // One that was sent and emptied is untouched again.
      untracked(() => form.touched() && form.errorSummary()[0]?.fieldTree().focusBoundControl());
    });
  }
}
