import { Component, inject, input, model, output } from '@angular/core';
import type { FormCheckboxControl } from '@angular/forms/signals';
import { InfoPages } from '../../core/device/info-pages';

/** A row with a checkbox for a consent. Its label can open the text that the consent is about. */
@Component({
  selector: 'qz-consent-row',
  template: `
    <!-- The checkbox must come first: a label belongs to its first control, and a button is one, too. -->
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
  /** Instance parameter with the address of the text that the consent is about. */
  readonly page = input<string>();

  protected readonly info = inject(InfoPages);
}
