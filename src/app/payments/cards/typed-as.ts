import { Directive, ElementRef, inject, input, model, output } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';

/** What becomes of a text that is typed; null when it is not taken. */
export type Typing = (text: string) => string | null;

/** A text field that writes what is typed as it has to be, and takes nothing that can't be right. */
@Directive({
  selector: 'input[qzTypedAs]',
  host: { type: 'text', '[value]': 'value()', '(input)': 'read()', '(blur)': 'touch.emit()' },
})
export class TypedAs implements FormValueControl<string> {
  readonly value = model('');
  readonly touch = output<void>();
  readonly qzTypedAs = input.required<Typing>();

  private readonly field: HTMLInputElement = inject(ElementRef).nativeElement;

  protected read(): void {
    const { value: text, selectionEnd } = this.field;
    const before = this.value();
    const caret = selectionEnd ?? text.length;
    const taken = this.qzTypedAs()(text);
    // Of what stands before the caret, everything that is kept stays before it.
    const place = taken === null ? caret + before.length - text.length : this.lengthOf(text.slice(0, caret));
    this.value.set(taken ?? before);
    this.field.value = this.value();
    this.field.setSelectionRange(place, place);
  }

  private lengthOf(text: string): number {
    return this.qzTypedAs()(text)?.length ?? text.length;
  }
}
