import { Directive, effect, inject, signal, untracked } from '@angular/core';
import { FormRoot } from '@angular/forms/signals';

/** Focuses the first invalid field if a form can't be sent, or if the platform rejects it. */
@Directive({ selector: 'form[formRoot]', host: { '(submit)': 'submitEvent.set($event)' } })
export class FocusFirstError {
  protected readonly submitEvent = signal<Event | null>(null);

  constructor() {
    const root = inject<FormRoot<unknown>>(FormRoot);
    effect(() => {
      const form = root.fieldTree()();
      if (!this.submitEvent() || form.submitting()) return;
      // A form that was sent and cleared is no longer touched, and keeps the focus where it is.
      untracked(() => form.touched() && form.errorSummary()[0]?.fieldTree().focusBoundControl());
    });
  }
}
