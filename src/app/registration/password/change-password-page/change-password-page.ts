import { Component, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { form } from '@angular/forms/signals';
import type { Routes } from '@angular/router';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { Page } from '../../../chrome/page/page';
import { OverlayService } from '../../../core/overlays/overlay-service';
import { UserRequests } from '../../../core/session/user-requests';
import { UserInfoService } from '../../../core/user/user-info-service';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { FORM_IMPORTS } from '../../../shared-ui/forms/form-imports';
import { SendButton } from '../../../shared-ui/forms/send-button';
import { SkinElements } from '../../../shared-ui/skin-elements';
import { type ChangePasswordForm, ChangePasswordService } from '../change-password-service';

const EMPTY: ChangePasswordForm = { password: '', newPassword: '', reNewPassword: '' };

/** Lets the user change their password. The platform validates the input. */
@Component({
  selector: 'qz-change-password-page',
  imports: [FORM_IMPORTS, SkinElements, Page, SendButton, TranslatePipe],
  template: `
    <qz-page isForm [backTo]="home" [title]="'router.profile.changePassword' | translate">
      <qz-change-password>
        <section class="qz-card">
          <form [formRoot]="form">
            <!-- Tells password managers whose password is changed. -->
            <input hidden autocomplete="username" [value]="user()?.username" />
            <qz-text-field [label]="'* ' + ('profile.change_pass.current_pass' | translate)">
              <input type="password" autocomplete="current-password" [formField]="form.password" />
            </qz-text-field>
            <qz-text-field [label]="'* ' + ('reset_password.enter_new_pass' | translate)">
              <input type="password" autocomplete="new-password" [formField]="form.newPassword" />
            </qz-text-field>
            <qz-text-field [label]="'* ' + ('reset_password.confirm_new' | translate)">
              <input type="password" autocomplete="new-password" [formField]="form.reNewPassword" />
            </qz-text-field>
            <qz-send-button>{{ 'global.save' | translate }}</qz-send-button>
          </form>
        </section>
      </qz-change-password>
    </qz-page>
  `,
  styleUrl: '../../registration-card.css',
})
export class ChangePasswordPage {
  private readonly overlays = inject(OverlayService);
  private readonly passwords = inject(ChangePasswordService);
  private readonly translate = inject(TranslateService);
  private readonly userRequests = inject(UserRequests);

  protected readonly home = `/${AppNavigationRoutes.HOME}`;
  protected readonly user = toSignal(inject(UserInfoService).getUSerInfoSubs());
  protected readonly typed = signal(EMPTY);
  protected readonly form = form(this.typed, { submission: { action: () => this.save() } });

  private async save(): Promise<void> {
    const response = await this.userRequests.responseFor(this.passwords.saveChangePasswordForm(this.typed()));
    // Another user is logged in by now. Don't show them the result.
    if (response === undefined && this.user()) return;
    const isChanged = response?.vudoResponseStatus === 'OK';
    const clearForm = () => this.form().reset(EMPTY);
    const alert = await this.overlays.alert({
      header: this.translate.instant('password_update.dialog_header'),
      message: response
        ? (response.message ?? undefined)
        : this.translate.instant('password_update.no_answer'),
      buttons: [{ text: 'Ok', handler: isChanged ? clearForm : undefined }],
    });
    await alert.onDidDismiss();
  }
}

export const ChangePasswordPageModule: Routes = [{ path: '', component: ChangePasswordPage }];
