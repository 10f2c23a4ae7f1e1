import { DOCUMENT, Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { InAppBrowserService } from '../../core/device/in-app-browser-service';
import { PlatformService } from '../../core/device/platform-service';
import { AuthStateService } from '../../core/session/auth-state-service';
import { AppSettings } from '../../core/settings/app-settings';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { UserInfoService } from '../../core/user/user-info-service';
import { ViewTypeService } from '../../core/view-type/view-type-service';

/** The outside casinos speak one Serbian. */
const SERBIAN = ['sr_ME', 'ba'];

type SiteQuery = Readonly<Record<string, string | null | undefined>>;

/** Leads to the outside casinos, which take the user's session along. */
@Service()
export class CasinoService {
  private readonly settings = inject(AppSettings);
  private readonly parameters = inject(ParameterUtils);
  private readonly platform = inject(PlatformService);
  private readonly browser = inject(InAppBrowserService);
  private readonly viewType = inject(ViewTypeService);
  private readonly translate = inject(TranslateService);
  private readonly authState = inject(AuthStateService);
  private readonly userInfo = inject(UserInfoService);
  private readonly location = inject(DOCUMENT).location;

  /** Leaves the web site; the native app stays where it is. */
  async redirectToVorivCasino(action?: string): Promise<void> {
    const deviceType = this.viewType.isViewTypeMobile() ? 'mobile' : 'desktop';
    const address = await this.siteAddress(this.vorivUrl(), {
      deviceType,
      locale: this.siteLanguage(),
      action,
    });
    if (address && !this.platform.isNative()) this.location.assign(address);
  }

  /** With parameters the site leads on to what they name. */
  openVorivCasino(redirectParams?: string): Promise<void> {
    return this.open(this.vorivUrl(), { redirectParams });
  }

  openLiveVorivCasino(): Promise<void> {
    return this.open(this.parameters.getIcParameterValue('casinoLiveUrl'));
  }

  openBuyBonusSectionVoriv(): Promise<void> {
    return this.open(this.vorivUrl(), {
      tab: this.parameters.getIcParameterValue('vorivBuyBonusUrlMob') || null,
    });
  }

  /** What is null in the query is left out; without a site there is no address. */
  async siteAddress(site: string | null | undefined, query: SiteQuery): Promise<string | null> {
    if (!site) return null;
    const sessionId = this.authState.getToken();
    const userUuid = sessionId && ((await this.userInfo.getIUserInfo())?.uuid ?? '');
    const values = Object.entries({ v: '2', ...query, sessionId, userUuid });
    const given = values.filter((entry): entry is [string, string] => entry[1] != null);
    return `${site}?${new URLSearchParams(given)}`;
  }

  siteLanguage(): string {
    const language = this.translate.getCurrentLang() ?? '';
    return SERBIAN.includes(language) ? 'sr' : language;
  }

  private async open(site: string | null | undefined, more: SiteQuery = {}): Promise<void> {
    const address = await this.siteAddress(site, {
      deviceType: this.viewType.isViewTypeDesktop() ? 'desk' : 'mobile',
      locale: this.siteLanguage(),
      app: this.platform.isNative() ? 'true' : null,
      ...more,
    });
    if (address) this.browser.openExternalLinkInDefaultBrowser(address);
  }

  private vorivUrl(): string | undefined {
    return this.settings.properties?.['VORIV_URL'] as string | undefined;
  }
}
