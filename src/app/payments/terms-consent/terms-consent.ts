import { Component, computed, inject, input, model, output } from '@angular/core';
import type { FormCheckboxControl, ValidationError } from '@angular/forms/signals';
import { TranslatePipe } from '@ngx-translate/core';
import { InfoPages } from '../../core/device/info-pages';

/** Checkbox to accept the terms of a payment, with a link to them. */
@Component({
  selector: 'qz-terms-consent',
  imports: [TranslatePipe],
  template: `
    <label class="qz-check">
      <input
        #box
        type="checkbox"
        [checked]="checked()"
        [attr.aria-invalid]="message() ? true : null"
        (change)="checked.set(box.checked)"
        (blur)="touch.emit()"
      />
      <span>
        {{ 'card_payment.accept' | translate }}
        @if (info.has(page())) {
          <button type="button" (click)="info.open(page())">{{ 'profile.payin_terms' | translate }}</button>
        } @else {
          {{ 'profile.payin_terms' | translate }}
        }
      </span>
    </label>
    @if (message(); as message) {
      <!-- texts: registration.dialog_header.termsAndConditions.label -->
      <small role="alert">{{ message | translate }}</small>
    }
  `,
  styleUrl: './terms-consent.css',
})
export class TermsConsent implements FormCheckboxControl {
  readonly checked = model(false);
  readonly errors = input<readonly ValidationError.WithOptionalFieldTree[]>([]);
  readonly touched = input(false);
  readonly touch = output<void>();
  /** The instance parameter with the address of the terms. */
  readonly page = input.required<string>();

  protected readonly info = inject(InfoPages);
  protected readonly message = computed(() => (this.touched() ? this.errors()[0]?.message : undefined));
}
