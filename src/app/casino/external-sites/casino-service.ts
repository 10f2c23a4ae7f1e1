import { DOCUMENT, Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { InAppBrowserService } from '../../core/device/in-app-browser-service';
import { PlatformService } from '../../core/device/platform-service';
import { AuthStateService } from '../../core/session/auth-state-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import type { IUserInfo } from '../../core/user/user-info';
import { UserInfoService } from '../../core/user/user-info-service';
import { ViewTypeService } from '../../core/view-type/view-type-service';

/** Sections of the external casinos besides their slots. */
export type CasinoSection = 'live' | 'buy-bonus';

/** Query parameters of a casino's address, in their order and without encoding. `null` values are left out. */
export type SiteQuery = Readonly<Record<string, string | null | undefined>>;

/** Languages for which the external casinos use Serbian. */
const SERBIAN = ['sr_ME', 'ba'];

/**
 * Builds the addresses of the two external casinos, with the user's session, and opens them. The address of a
 * casino that isn't set up is `null`.
 */
@Service()
export class CasinoService {
  private readonly parameters = inject(ParameterUtils);
  private readonly platform = inject(PlatformService);
  private readonly browser = inject(InAppBrowserService);
  private readonly viewType = inject(ViewTypeService);
  private readonly translate = inject(TranslateService);
  private readonly authState = inject(AuthStateService);
  private readonly userInfo = inject(UserInfoService);
  private readonly location = inject(DOCUMENT).location;

  /** Returns the slots of either casino, or a section of the redesigned one. */
  getVorivUrl(
    redirectParams?: string | null,
    isEasit = false,
    type: CasinoSection | null = null,
  ): string | null {
    const tab = this.platform.isMobileDevice() ? 'easitBuyBonusMob' : 'easitBuyBonus';
    return this.siteAddress(this.siteOf(isEasit, type), {
      ...this.visitor(),
      tab: type === 'buy-bonus' ? this.valueOf(tab) : null,
      ...this.app(),
      redirectParams,
    });
  }

  getVorivLiveUrl(): string | null {
    return this.siteAddress(this.valueOf('casinoLiveUrl'), { ...this.visitor(), ...this.app() });
  }

  getBuyBonusSectionUrl(): string | null {
    return this.getVorivUrl();
  }

  /** Opens the casino, which then redirects to the target in `redirectParams`. */
  async openVorivCasino(redirectParams?: string | null, isEasit?: boolean): Promise<void> {
    this.open(await this.openVorivCasinoSub(redirectParams, isEasit));
  }

  /** Methods ending in "Sub" only return the address, for the page that shows the casino in an iframe. */
  async openVorivCasinoSub(
    redirectParams?: string | null,
    isEasit?: boolean,
    type?: CasinoSection,
  ): Promise<string | null> {
    return this.withSession(
      this.getVorivUrl(redirectParams, isEasit, type),
      await this.userInfo.getIUserInfo(),
    );
  }

  async openLiveVorivCasino(): Promise<void> {
    this.open(this.withSession(this.getVorivLiveUrl(), await this.userInfo.getIUserInfo()));
  }

  openLiveVorivCasinoSub(): string | null {
    return this.withSession(this.getVorivLiveUrl(), this.userInfo.iUserInfoData.value);
  }

  async openBuyBonusSectionVoriv(): Promise<void> {
    this.open(this.buyBonus('vorivBuyBonusUrlMob', await this.userInfo.getIUserInfo()));
  }

  openBuyBonusSectionVorivSub(): string | null {
    return this.buyBonus('vorivBuyBonusUrlDesk', this.userInfo.iUserInfoData.value);
  }

  /**
   * Replaces this site with the casino, so that the back button doesn't return here. Does nothing in the native
   * app.
   */
  async redirectToVorivCasino(action?: string): Promise<void> {
    if (this.platform.isNative()) return;
    const address = this.siteAddress(this.valueOf('VORIV_URL'), {
      ...this.visitor('desktop'),
      action: action == null ? null : encodeURIComponent(action),
    });
    const whole = this.withSession(address, await this.userInfo.getIUserInfo());
    if (whole) this.location.replace(whole);
  }

  choosePlatform(mobile: string, desktop: string): string {
    return this.viewType.isViewTypeDesktop() ? desktop : mobile;
  }

  /**
   * Returns `null` if the casino is off. The older one needs VORIV_URL, the redesigned one VORIV_URL or
   * EASIT_URL.
   */
  siteOf(isEasit: boolean, type: CasinoSection | null): string | null | undefined {
    const isOn = this.valueOf('VORIV_URL') || (isEasit && this.valueOf('EASIT_URL'));
    if (!isOn) return null;
    if (type === 'live') return this.valueOf(isEasit ? 'easitCasinoLiveUrl' : 'casinoLiveUrl');
    return this.valueOf(isEasit ? 'EASIT_URL' : 'VORIV_URL');
  }

  siteAddress(site: string | null | undefined, query: SiteQuery): string | null {
    if (!site) return null;
    const given = Object.entries(query).filter(([, value]) => value != null);
    // Cut off everything after "#". Otherwise the session, which is appended later, would be part of the
    // fragment.
    const fields = given.map(([key, value]) => `${key}=${value!.replace(/#.*/s, '')}`);
    return `${site}?${fields.join('&')}`;
  }

  siteLanguage(): string {
    const language = this.translate.getCurrentLang() ?? '';
    return SERBIAN.includes(language) ? 'sr' : language;
  }

  /** Adds the session and the user. The casino needs both. */
  withSession(address: string | null, user: IUserInfo | null): string | null {
    const token = this.authState.getToken();
    return address && token && user?.uuid ? `${address}&sessionId=${token}&userUuid=${user.uuid}` : address;
  }

  private buyBonus(setting: string, user: IUserInfo | null): string | null {
    const address = this.withSession(this.getBuyBonusSectionUrl(), user);
    const tab = this.valueOf(setting);
    return address && tab ? `${address}&tab=${tab}` : address;
  }

  private visitor(desktop = 'desk'): SiteQuery {
    return { deviceType: this.choosePlatform('mobile', desktop), v: '2', locale: this.siteLanguage() };
  }

  private app(): SiteQuery {
    return { app: this.platform.isNative() ? 'true' : null };
  }

  /** The instance parameters include the properties. */
  private valueOf(name: string): string | null | undefined {
    return this.parameters.getIcParameterValue(name);
  }

  private open(address: string | null): void {
    if (address) this.browser.openExternalLinkInDefaultBrowser(address);
  }
}
