import { Component, inject, signal } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { OverlayService } from '../../../core/overlays/overlay-service';
import { AuthService } from '../../../core/session/auth-service';
import { LoginService } from '../../../core/session/login-service';
import { responseOrNull } from '../../../core/session/response-of';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { UserInfoService } from '../../../core/user/user-info-service';
import { UserDialogs } from '../../../shared-ui/user-dialogs';
import { type ExclusionOption, getSelfExcludeOptionsFromToken, unitOf } from '../exclusion-options';
import { UserAccountPauseService } from '../user-account-pause-service';

/** Lets the user exclude themselves for a period or permanently, and shows whether it has worked. */
@Component({
  selector: 'qz-self-exclude',
  imports: [TranslatePipe],
  templateUrl: './self-exclude.html',
  styleUrl: './self-exclude.css',
})
export class SelfExclude {
  private readonly pause = inject(UserAccountPauseService);
  private readonly users = inject(UserInfoService);
  private readonly auth = inject(AuthService);
  private readonly login = inject(LoginService);
  private readonly dialogs = inject(UserDialogs);
  private readonly overlays = inject(OverlayService);
  private readonly translate = inject(TranslateService);

  protected readonly options = getSelfExcludeOptionsFromToken(
    inject(ParameterUtils).getIcParameterValue('self_exclude_period_token'),
  );
  /** `null` means permanently. */
  protected readonly chosen = signal<ExclusionOption | null>(this.options[0] ?? null);
  protected readonly inProgress = signal(false);

  protected periodOf(option: ExclusionOption): string {
    return `${option.period} ${this.translate.instant(unitOf(option))}`;
  }

  protected async send(): Promise<void> {
    // On a double tap, the second click can arrive before the button is disabled.
    if (this.inProgress()) return;
    this.inProgress.set(true);
    const chosen = this.chosen();
    if (await this.confirmExclusion(chosen)) await this.exclude(chosen);
    this.inProgress.set(false);
  }

  private async confirmExclusion(option: ExclusionOption | null): Promise<boolean> {
    const { translate } = this;
    const period = translate.instant('self_exclude.are_you_sure_period');
    const question = option
      ? { header: period.replace('{0}', () => this.periodOf(option)) }
      : {
          header: translate.instant('self_exclude.are_you_sure_permanently'),
          subHeader: translate.instant('self_exclude.are_you_sure_permanently_disclaimer'),
        };
    const { role } = await this.dialogs.ask({
      ...question,
      backdropDismiss: false,
      buttons: [
        { text: translate.instant('global.cancel'), role: 'cancel' },
        { text: translate.instant('global.confirm'), role: 'confirm' },
      ],
    });
    return role === 'confirm';
  }

  private async exclude(option: ExclusionOption | null): Promise<void> {
    const { iUserInfoData } = this.users;
    const userUuid = iUserInfoData.value?.uuid;
    const isSameUser = await this.auth.isSameUser(userUuid);
    const response = isSameUser ? await responseOrNull(this.pause.sendSelfExcludeOption(option)) : null;
    // Another user is logged in by now. Don't show them anything about this request. If there is no user, show
    // the result, as the exclusion itself ends all sessions.
    if (iUserInfoData.value && iUserInfoData.value.uuid !== userUuid) return;
    const isExcluded = response?.vudoResponseStatus === 'OK';
    if (isExcluded) await this.login.logout();
    const header = response?.message || (isExcluded && this.translate.instant('user.self_excluded.success'));
    if (header) {
      await this.overlays.alert({ header });
    } else {
      // The user must not assume that they are excluded.
      await this.overlays.alert({
        header: this.translate.instant('global.error'),
        message: this.translate.instant('self_exclude.no_answer'),
      });
    }
  }
}
