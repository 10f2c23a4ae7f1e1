import { HttpClient } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { LoginService } from '../../core/session/login-service';
import type { VudoResponse } from '../../core/session/vudo-response';
import { DomainService } from '../../core/settings/domain-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { UserInfoService } from '../../core/user/user-info-service';
import { UserDialogs } from '../../shared-ui/user-dialogs';
import type { ConsentTemplate } from './aml-consent';

const QUESTIONNAIRE = 'aml-consent-popup';

/**
 * Money may not move while a user owes the operator a word on where it comes from: whoever meets such a
 * user shows him the questionnaire instead. The platform alone ends the block.
 */
@Service()
export class AmlService {
  private readonly http = inject(HttpClient);
  private readonly domain = inject(DomainService);
  private readonly userInfo = inject(UserInfoService);
  private readonly dialogs = inject(UserDialogs);
  private readonly isOn = inject(ParameterUtils).isIcParameterOn('showAMLConsentPopup');

  constructor() {
    inject(LoginService)
      .authProcessFinishedObservable()
      .subscribe(() => void this.amlGuard());
  }

  /** Closes a page to a blocked user. */
  readonly amlGuard = (): boolean | Promise<boolean> => !this.isOn || this.isUnblocked();

  async openAMLPopup(): Promise<void> {
    await this.dialogs.open(QUESTIONNAIRE, async () => {
      const { AmlConsentPopup } = await import('./aml-consent-popup/aml-consent-popup');
      return { component: AmlConsentPopup, cssClass: 'custom-modal aml-popup' };
    });
  }

  closeAMLPopup(): Promise<void> {
    return this.dialogs.close(QUESTIONNAIRE);
  }

  getUserConsentWithTemplate(): Observable<VudoResponse<ConsentTemplate>> {
    const address = `${this.domain.getAddress()}/aml/getUserConsentWithTemplate.json`;
    return this.http.get<VudoResponse<ConsentTemplate>>(address);
  }

  sendUpdateConsent(id: number, consentData: string, templateId: number): Observable<VudoResponse> {
    const consent = { consentData, id, templateId };
    return this.http.post<VudoResponse>(`${this.domain.getAddress()}/aml/sendConsent.json`, consent);
  }

  private async isUnblocked(): Promise<boolean> {
    const user = await this.userInfo.getIUserInfo();
    if (!user?.amlBlocked) return true;
    void this.openAMLPopup();
    return false;
  }
}
