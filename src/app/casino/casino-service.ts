import { DOCUMENT, Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { PlatformService } from '../core/device/platform-service';
import { AuthStateService } from '../core/session/auth-state-service';
import { AppSettings } from '../core/settings/app-settings';
import { UserInfoService } from '../core/user/user-info-service';
import { ViewTypeService } from '../core/view-type/view-type-service';

/** The outside casino speaks one Serbian. */
const SERBIAN = ['sr_ME', 'ba'];

/** Leads to the outside casino, which takes the user's session along. */
@Service()
export class CasinoService {
  private readonly settings = inject(AppSettings);
  private readonly platform = inject(PlatformService);
  private readonly viewType = inject(ViewTypeService);
  private readonly translate = inject(TranslateService);
  private readonly authState = inject(AuthStateService);
  private readonly userInfo = inject(UserInfoService);
  private readonly location = inject(DOCUMENT).location;

  /** Leaves the web site; the native app stays where it is. */
  async redirectToVorivCasino(action?: string): Promise<void> {
    const base = this.settings.properties?.['VORIV_URL'] as string | undefined;
    if (!base || this.platform.isNative()) return;
    const language = this.translate.getCurrentLang() ?? '';
    const query = new URLSearchParams({
      deviceType: this.viewType.isViewTypeMobile() ? 'mobile' : 'desktop',
      v: '2',
      locale: SERBIAN.includes(language) ? 'sr' : language,
    });
    if (action !== undefined) query.set('action', action);
    const sessionId = this.authState.getToken();
    if (sessionId) {
      query.set('sessionId', sessionId);
      query.set('userUuid', (await this.userInfo.getIUserInfo())?.uuid ?? '');
    }
    this.location.assign(`${base}?${query}`);
  }
}
