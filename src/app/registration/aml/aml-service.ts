import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { OverlayService } from '../core/overlays/overlay-service';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { UserInfoService } from '../core/user/user-info-service';

/** Money may not move while a user owes the operator a word on where it comes from. */
@Service()
export class AmlService {
  private readonly parameters = inject(ParameterUtils);
  private readonly userInfo = inject(UserInfoService);
  private readonly overlays = inject(OverlayService);
  private readonly translate = inject(TranslateService);

  readonly amlGuard = (): boolean | Promise<boolean> =>
    this.parameters.isIcParameterOn('showAMLConsentPopup') ? this.isUnblocked() : true;

  async openAMLPopup(): Promise<void> {
    await this.overlays.alert({
      header: await this.translate.getAsync('aml.question-header'),
      message: await this.translate.getAsync('aml.message'),
      buttons: ['OK'],
    });
  }

  private async isUnblocked(): Promise<boolean> {
    const user = await this.userInfo.getIUserInfo();
    if (!user?.amlBlocked) return true;
    void this.openAMLPopup();
    return false;
  }
}
