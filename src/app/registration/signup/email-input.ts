import { Directive, ElementRef, inject, model, output } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { cleanTyping } from '../../shared-ui/forms/clean-typing';

/** An e-mail address that is typed: in small letters and without blanks, whatever the keyboard puts between. */
@Directive({
  selector: 'input[qzEmail]',
  host: {
    // A field of the type "email" doesn't tell where its cursor stands.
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
    this.value.set(cleanTyping(this.field, addressOf));
  }
}

const addressOf = (typed: string) => typed.replace(/\s/g, '').toLowerCase();
