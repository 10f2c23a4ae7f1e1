import { Directive, ElementRef, inject, model, output } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { cleanFieldText } from '../../shared-ui/forms/clean-field-text';

/** Input for an e-mail address. Converts it to lower case and removes spaces, which some keyboards add. */
@Directive({
  selector: 'input[qzEmail]',
  host: {
    // An input of the type "email" doesn't provide its cursor position.
    type: 'text',
    inputmode: 'email',
    autocomplete: 'email',
    autocapitalize: 'none',
    autocorrect: 'off',
    spellcheck: 'false',
    '[value]': 'value()',
    '(input)': 'read()',
    '(blur)': 'touch.emit()',
  },
})
export class EmailInput implements FormValueControl<string> {
  readonly value = model('');
  readonly touch = output<void>();
  private readonly field: HTMLInputElement = inject(ElementRef).nativeElement;

  protected read(): void {
    this.value.set(cleanFieldText(this.field, normalizeEmail));
  }
}

const normalizeEmail = (typed: string) => typed.replace(/\s/g, '').toLowerCase();
