import { Component, computed, input } from '@angular/core';
import type { FieldTree } from '@angular/forms/signals';
import { TranslatePipe } from '@ngx-translate/core';

/**
 * The frame of a form's text field: the control itself comes as content, its message stands below it.
 * A message is a translation key and shows once the user has left the field or tried to send the form.
 */
@Component({
  selector: 'qz-text-field',
  imports: [TranslatePipe],
  template: `
    <ng-content />
    @if (message(); as key) {
      <!-- texts: form.* -->
      <small role="alert">{{ key | translate }}</small>
    }
  `,
  styleUrl: './text-field.css',
  host: { '[class.invalid]': '!!message()' },
})
export class TextField {
  readonly field = input.required<FieldTree<string>>();

  protected readonly message = computed(() => {
    const state = this.field()();
    return state.touched() ? state.errors()[0]?.message : undefined;
  });
}
