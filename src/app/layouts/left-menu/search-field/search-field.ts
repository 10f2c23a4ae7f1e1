import { Component, type ElementRef, model, output, viewChild } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

/**
 * Search field at the top of a left menu. Focusing it empties the field, but the menu's search stays in effect
 * until the user types.
 */
@Component({
  selector: 'qz-search-field',
  imports: [TranslatePipe],
  template: `
    <button
      type="button"
      class="qz-icon-button icon-search"
      [attr.aria-label]="'search.header' | translate"
      (click)="focus()"
    ></button>
    <input
      #field
      type="text"
      autocomplete="off"
      enterkeyhint="search"
      [attr.aria-label]="'search.header' | translate"
      [placeholder]="'global.search' | translate"
      [value]="text()"
      (focus)="text.set('')"
      (input)="updateText(field.value)"
    />
    @if (text()) {
      <button
        type="button"
        class="qz-icon-button icon-close"
        [attr.aria-label]="'search.clear' | translate"
        (click)="clear()"
      ></button>
    }
  `,
  styleUrl: './search-field.css',
})
export class SearchField {
  readonly text = model('');
  /** Emits the text when the user types, and an empty string when they clear the field. */
  readonly typed = output<string>();

  private readonly field = viewChild.required<ElementRef<HTMLInputElement>>('field');

  focus(): void {
    this.field().nativeElement.focus();
  }

  protected updateText(text: string): void {
    this.text.set(text);
    this.typed.emit(text);
  }

  protected clear(): void {
    this.updateText('');
    this.focus();
  }
}
