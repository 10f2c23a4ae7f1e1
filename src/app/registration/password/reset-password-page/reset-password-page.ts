import { Component, inject, signal } from '@angular/core';
import { form } from '@angular/forms/signals';
import type { Routes } from '@angular/router';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { Page } from '../../../chrome/page/page';
import { UtilsService } from '../../../core/device/utils-service';
import { OverlayService } from '../../../core/overlays/overlay-service';
import { answerOrNull } from '../../../core/session/answer-of';
import { FORM_PARTS } from '../../../shared-ui/forms/form-parts';
import { SendButton } from '../../../shared-ui/forms/send-button';
import { Named } from '../../../shared-ui/named';
import { ResetPasswordService } from '../reset-password-service';

/** Lets a user who has forgotten their password request an e-mail with a link for a new one. */
@Component({
  selector: 'qz-reset-password-page',
  imports: [FORM_PARTS, Named, Page, SendButton, TranslatePipe],
  template: `
    <qz-page showBack>
      <qz-reset-password>
        <section class="qz-card">
          <h1>{{ 'lost_password.text' | translate }}</h1>
          <form [formRoot]="form">
            <qz-text-field [label]="'profile_info.email' | translate">
              <input
                inputmode="email"
                autocomplete="username"
                autocapitalize="none"
                autocorrect="off"
                spellcheck="false"
                [formField]="form.email"
              />
            </qz-text-field>
            <qz-send-button>OK</qz-send-button>
            @if (isLost()) {
              <p class="fault" role="alert">{{ 'form.no_answer' | translate }}</p>
            }
          </form>
        </section>
      </qz-reset-password>
    </qz-page>
  `,
  styleUrl: '../../registration-card.css',
})
export class ResetPasswordPage {
  private readonly overlays = inject(OverlayService);
  private readonly reset = inject(ResetPasswordService);
  private readonly translate = inject(TranslateService);
  private readonly utils = inject(UtilsService);

  protected readonly isLost = signal(false);
  protected readonly typed = signal({ email: '' });
  /** The platform validates the address, even if it is empty. */
  protected readonly form = form(this.typed, { submission: { action: () => this.ask() } });

  private async ask(): Promise<void> {
    // With a space at the end, the platform wouldn't find the account.
    const email = this.typed().email.trim();
    const request = this.reset.forgottenPasswordRequest(email, this.utils.isNative(), this.utils.isPWA());
    const answer = await answerOrNull(request);
    this.isLost.set(!answer);
    if (!answer) return;
    await this.overlays.alert({
      subHeader: this.translate.instant('title.reset_password'),
      message: answer.message ?? undefined,
    });
  }
}

export const ResetPasswordPageModule: Routes = [{ path: '', component: ResetPasswordPage }];
