import { Directive, afterNextRender, computed, inject } from '@angular/core';
import { FormField, type ValidationError } from '@angular/forms/signals';

export interface FieldError extends ValidationError {
  /** Shown while the user is still in the field. Other errors wait until they leave it. */
  readonly atOnce?: boolean;
}

/**
 * Sets the name and the accessibility attributes of a form control: whether it is invalid, and which element
 * contains its error message or hint.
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

  /** Error message, once the user has left the field or tried to send the form. */
  readonly message = computed(() => {
    const state = this.field.state();
    const errors: readonly FieldError[] = state.errors();
    return (state.touched() ? errors[0] : errors.find(({ atOnce }) => atOnce))?.message;
  });
  /** The field has a value, and the value is valid. */
  readonly isFilledAndValid = computed(() => !!this.field.state().value() && this.field.state().valid());
  readonly messageId = computed(() => `${this.field.state().name()}-message`);
  readonly labelId = computed(() => `${this.field.state().name()}-label`);

  constructor() {
    const control = this.field.element as HTMLInputElement;
    // The form library puts a number before the name, which depends on the forms that were open before. Browsers
    // and password managers recognise a field by its name, so remove the number.
    afterNextRender({ write: () => (control.name = control.name.split('.').at(-1)!) });
  }
}
