import { Directive, ElementRef, inject, input, model, output } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { cleanFieldText } from '../../shared-ui/forms/clean-field-text';

/** Returns the formatted text, or `null` to reject the input. */
export type InputFormatter = (text: string) => string | null;

/** Text field that formats its input and rejects what can't be valid. */
@Directive({
  selector: 'input[qzFormat]',
  host: { type: 'text', '[value]': 'value()', '(input)': 'read()', '(blur)': 'touch.emit()' },
})
export class FormattedInput implements FormValueControl<string> {
  readonly value = model('');
  readonly touch = output<void>();
  readonly qzFormat = input.required<InputFormatter>();

  private readonly field: HTMLInputElement = inject(ElementRef).nativeElement;

  protected read(): void {
    const format = this.qzFormat();
    const { value: text, selectionEnd } = this.field;
    if (format(text) !== null) {
      this.value.set(cleanFieldText(this.field, (typed) => format(typed) ?? typed));
      return;
    }
    const before = this.value();
    const caret = (selectionEnd ?? text.length) + before.length - text.length;
    this.field.value = before;
    this.field.setSelectionRange(caret, caret);
  }
}
