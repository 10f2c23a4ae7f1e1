import { Component, inject, signal } from '@angular/core';
import { form } from '@angular/forms/signals';
import type { Routes } from '@angular/router';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { Page } from '../../../chrome/page/page';
import { UtilsService } from '../../../core/device/utils-service';
import { OverlayService } from '../../../core/overlays/overlay-service';
import { responseOrNull } from '../../../core/session/response-of';
import { FORM_IMPORTS } from '../../../shared-ui/forms/form-imports';
import { SendButton } from '../../../shared-ui/forms/send-button';
import { SkinElements } from '../../../shared-ui/skin-elements';
import { ResetPasswordService } from '../reset-password-service';

/** Lets a user who has forgotten their password request an e-mail with a link for a new one. */
@Component({
  selector: 'qz-reset-password-page',
  imports: [FORM_IMPORTS, SkinElements, Page, SendButton, TranslatePipe],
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
            @if (hasNoResponse()) {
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

  protected readonly hasNoResponse = signal(false);
  protected readonly typed = signal({ email: '' });
  /** The platform validates the address, even if it is empty. */
  protected readonly form = form(this.typed, { submission: { action: () => this.requestReset() } });

  private async requestReset(): Promise<void> {
    // With a space at the end, the platform wouldn't find the account.
    const email = this.typed().email.trim();
    const request = this.reset.forgottenPasswordRequest(email, this.utils.isNative(), this.utils.isPWA());
    const response = await responseOrNull(request);
    this.hasNoResponse.set(!response);
    if (!response) return;
    await this.overlays.alert({
      subHeader: this.translate.instant('title.reset_password'),
      message: response.message ?? undefined,
    });
  }
}

export const ResetPasswordPageModule: Routes = [{ path: '', component: ResetPasswordPage }];
