import { Directive, afterNextRender, computed, inject } from '@angular/core';
import { FormField } from '@angular/forms/signals';

/**
 * Tells browsers and screen readers about a form's control what its model says: its name, whether it is
 * refused, and where the reason stands.
 */
@Directive({
  selector: 'input[formField], select[formField], textarea[formField]',
  host: {
    '[attr.aria-invalid]': 'message() ? true : null',
    '[attr.aria-describedby]': 'message() ? messageId() : null',
  },
})
export class FieldControl {
  private readonly field = inject<FormField<unknown>>(FormField);

  /** What is wrong, once the user has left the field or tried to send the form. */
  readonly message = computed(() => {
    const state = this.field.state();
    return state.touched() ? state.errors()[0]?.message : undefined;
  });
  readonly messageId = computed(() => `${this.field.state().name()}-message`);

  constructor() {
    const control = this.field.element as HTMLInputElement;
    // The form library puts a number before the name, which changes with every form that was open before,
    // while browsers and password managers know a control again by its name.
    afterNextRender({ write: () => (control.name = control.name.split('.').at(-1)!) });
  }
}
