import { Directive, afterNextRender, computed, inject } from '@angular/core';
import { FormField, type ValidationError } from '@angular/forms/signals';

export interface Fault extends ValidationError {
  /** Is told while the user is still in the field; all others wait until he has left it. */
  readonly atOnce?: boolean;
}

/**
 * Tells browsers and screen readers about a form's control what its model says: its name, whether it is
 * refused, and where the reason or the hint stands.
 */
@Directive({
  selector: 'button[formField], input[formField], select[formField], textarea[formField]',
  host: {
    '[attr.aria-invalid]': 'message() ? true : null',
    '[attr.aria-describedby]': 'messageId()',
  },
})
export class FieldControl {
  private readonly field = inject<FormField<unknown>>(FormField);

  /** What is wrong, once the user has left the field or tried to send the form. */
  readonly message = computed(() => {
    const state = this.field.state();
    const faults: readonly Fault[] = state.errors();
    return (state.touched() ? faults[0] : faults.find(({ atOnce }) => atOnce))?.message;
  });
  /** Something stands there, and nothing speaks against it. */
  readonly isRight = computed(() => !!this.field.state().value() && this.field.state().valid());
  readonly messageId = computed(() => `${this.field.state().name()}-message`);
  readonly labelId = computed(() => `${this.field.state().name()}-label`);

  constructor() {
    const control = this.field.element as HTMLInputElement;
    // The form library puts a number before the name, which changes with every form that was open before,
    // while browsers and password managers know a control again by its name.
    afterNextRender({ write: () => (control.name = control.name.split('.').at(-1)!) });
  }
}
