import { Directive, computed, inject, input, model } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { FieldControl } from './field-control';

/**
 * A form's field whose value is chosen in a dialog: the tap opens it, and the content says what is chosen. The
 * dialog takes the focus, so that losing it says nothing of the field.
 */
@Directive({
  selector: 'button[qzChoice]',
  host: {
    type: 'button',
    class: 'choice',
    'aria-haspopup': 'dialog',
    '[id]': 'id()',
    // A label alone would take the place of what is chosen.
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
