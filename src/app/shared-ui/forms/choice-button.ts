import { Directive, computed, inject, input, model } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { FieldControl } from './field-control';

/**
 * Form field whose value is chosen in a dialog: a tap opens the dialog, and the projected content shows the
 * chosen value. Never marks the field as touched, because the dialog takes the focus.
 */
@Directive({
  selector: 'button[qzChoice]',
  host: {
    type: 'button',
    class: 'choice',
    'aria-haspopup': 'dialog',
    '[id]': 'id()',
    // Refers to both the label and the button, because the label alone would hide the chosen value from screen
    // readers.
    '[attr.aria-labelledby]': 'labelId() + " " + id()',
    '[disabled]': 'disabled()',
  },
})
export class ChoiceButton implements FormValueControl<string> {
  readonly value = model('');
  readonly disabled = input(false);

  protected readonly labelId = inject(FieldControl).labelId;
  protected readonly id = computed(() => `${this.labelId()}-chosen`);
}
