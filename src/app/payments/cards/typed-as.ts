import { Directive, ElementRef, inject, input, model, output } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';

/** Returns the formatted text, or `null` to reject the input. */
export type InputFormatter = (text: string) => string | null;

/** Text field that formats its input and rejects what can't be valid. */
@Directive({
  selector: 'input[qzTypedAs]',
  host: { type: 'text', '[value]': 'value()', '(input)': 'read()', '(blur)': 'touch.emit()' },
})
export class TypedAs implements FormValueControl<string> {
  readonly value = model('');
  readonly touch = output<void>();
  readonly qzTypedAs = input.required<InputFormatter>();

  private readonly field: HTMLInputElement = inject(ElementRef).nativeElement;

  protected read(): void {
    const { value: text, selectionEnd } = this.field;
    const before = this.value();
    const caret = selectionEnd ?? text.length;
    const taken = this.qzTypedAs()(text);
    // Keep the caret after the same characters, even if the formatting changes their number.
    const place = taken === null ? caret + before.length - text.length : this.lengthOf(text.slice(0, caret));
    this.value.set(taken ?? before);
    this.field.value = this.value();
    this.field.setSelectionRange(place, place);
  }

  private lengthOf(text: string): number {
    return this.qzTypedAs()(text)?.length ?? text.length;
  }
}
