import { Component, inject, input, model, output } from '@angular/core';
import type { FormCheckboxControl } from '@angular/forms/signals';
import { InfoPages } from '../../core/device/info-pages';

/** Something that the user confirms with a tick at the end of its row, and may read about before. */
@Component({
  selector: 'qz-consent-row',
  template: `
    <!-- A label belongs to the first control in it, and a button is one. -->
    <label class="qz-check">
      <input
        #box
        type="checkbox"
        [checked]="checked()"
        (change)="checked.set(box.checked)"
        (blur)="touch.emit()"
      />
      @if (page() && info.has(page()!)) {
        <button type="button" (click)="info.open(page()!)">{{ label() }}</button>
      } @else {
        <span>{{ label() }}</span>
      }
    </label>
  `,
  styleUrl: './consent-row.css',
})
export class ConsentRow implements FormCheckboxControl {
  readonly checked = model(false);
  readonly touch = output<void>();
  readonly label = input.required<string>();
  /** The instance parameter with the address of the text that the consent is about. */
  readonly page = input<string>();

  protected readonly info = inject(InfoPages);
}
