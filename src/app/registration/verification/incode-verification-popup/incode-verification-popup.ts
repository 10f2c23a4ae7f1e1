import { Component, inject, input } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { filter } from 'rxjs';
import { IdentificationStatus } from '../../../core/user/user-status';
import { ModalHeader } from '../../../shared-ui/modal-header/modal-header';
import { IdentityVerification } from '../identity-verification';
import { IncodeService } from '../incode-service';
import { PhoneHandOff } from '../phone-hand-off/phone-hand-off';

/**
 * Dialog on desktop. Passes the user on to their phone for the identity check, or shows why it isn't possible.
 */
@Component({
  selector: 'qz-incode-verification-popup',
  imports: [ModalHeader, PhoneHandOff, TranslatePipe],
  template: `
    <qz-modal-header [title]="'data_verification' | translate" (closed)="close()" />
    <div class="qz-dialog-body qz-steps">
      @if (errorMessage(); as message) {
        <p class="refusal">{{ message }}</p>
      } @else {
        <qz-phone-hand-off />
      }
    </div>
  `,
  styleUrl: './incode-verification-popup.css',
})
export class IncodeVerificationPopup {
  readonly errorMessage = input<string | null>(null);

  private readonly identity = inject(IdentityVerification);

  constructor() {
    const verified = String(IdentificationStatus.VERIFIED);
    inject(IncodeService)
      .getIncodeIdentificationStatusSubject()
      .pipe(
        filter(({ identificationStatus }) => identificationStatus === verified),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.close());
  }

  protected close(): void {
    void this.identity.closePopup();
  }
}
