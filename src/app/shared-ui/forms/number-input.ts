import { Directive, ElementRef, inject, input, model, output } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { cleanFieldText } from './clean-field-text';

/** Characters that are removed, by the kind of the number. */
const REMOVED_CHARACTERS = { digits: /\D/g, 'digits and letters': /[^a-z\d]/gi, phone: /[^+\d]/g } as const;

/**
 * Text field for a number that identifies something, such as a phone or a document. Not for amounts. Blanks and
 * dashes between its parts are removed.
 */
@Directive({
  selector: 'input[qzNumber]',
  host: {
    // Most numeric keyboards of phones have no plus sign.
    '[type]': 'kind() === "phone" ? "tel" : "text"',
    '[inputMode]': 'kind() === "digits" ? "numeric" : kind() === "phone" ? "tel" : "text"',
    autocapitalize: 'characters',
    autocorrect: 'off',
    spellcheck: 'false',
    '[value]': 'value()',
    '(input)': 'read()',
    '(blur)': 'touch.emit()',
  },
})
export class NumberInput implements FormValueControl<string> {
  readonly value = model('');
  readonly touch = output<void>();
  readonly kind = input.required<keyof typeof REMOVED_CHARACTERS>({ alias: 'qzNumber' });
  private readonly field: HTMLInputElement = inject(ElementRef).nativeElement;

  protected read(): void {
    this.value.set(cleanFieldText(this.field, (typed) => typed.replace(REMOVED_CHARACTERS[this.kind()], '')));
  }
}
