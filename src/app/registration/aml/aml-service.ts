import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { VudoApi } from '../../core/requests/vudo-api';
import { LoginService } from '../../core/session/login-service';
import type { VudoResponse } from '../../core/session/vudo-response';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { UserInfoService } from '../../core/user/user-info-service';
import { UserDialogs } from '../../shared-ui/user-dialogs';
import type { ConsentTemplate } from './aml-consent';

const QUESTIONNAIRE = 'aml-consent-popup';

/**
 * Blocks payments until the user has told where their money comes from (AML check). The guard opens a
 * questionnaire instead of the page. Only the platform can end the block.
 */
@Service()
export class AmlService {
  private readonly api = inject(VudoApi);
  private readonly userInfo = inject(UserInfoService);
  private readonly dialogs = inject(UserDialogs);
  private readonly isOn = inject(ParameterUtils).isIcParameterOn('showAMLConsentPopup');

  constructor() {
    inject(LoginService)
      .authProcessFinishedObservable()
      .subscribe(() => void this.amlGuard());
  }

  /** Returns `false` and opens the questionnaire if the user is blocked. */
  readonly amlGuard = (): boolean | Promise<boolean> => !this.isOn || this.isUnblocked();

  async openAMLPopup(): Promise<void> {
    await this.dialogs.open(QUESTIONNAIRE, async () => {
      const { AmlConsentPopup } = await import('bundles/registration');
      return { component: AmlConsentPopup, cssClass: 'custom-modal aml-popup' };
    });
  }

  closeAMLPopup(): Promise<void> {
    return this.dialogs.close(QUESTIONNAIRE);
  }

  getUserConsentWithTemplate(): Observable<VudoResponse<ConsentTemplate>> {
    return this.api.get('/aml/getUserConsentWithTemplate.json');
  }

  sendUpdateConsent(id: number, consentData: string, templateId: number): Observable<VudoResponse> {
    return this.api.post('/aml/sendConsent.json', { consentData, id, templateId });
  }

  private async isUnblocked(): Promise<boolean> {
    const user = await this.userInfo.getIUserInfo();
    if (!user?.amlBlocked) return true;
    void this.openAMLPopup();
    return false;
  }
}
