import { DOCUMENT, Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { InAppBrowserService } from '../../core/device/in-app-browser-service';
import { PlatformService } from '../../core/device/platform-service';
import { AuthStateService } from '../../core/session/auth-state-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import type { IUserInfo } from '../../core/user/user-info';
import { UserInfoService } from '../../core/user/user-info-service';
import { ViewTypeService } from '../../core/view-type/view-type-service';

/** What the outside casinos have besides their slots. */
export type CasinoSection = 'live' | 'buy-bonus';

/** The keys of a casino's address in their order, written as they stand; what is null is left out. */
export type SiteKeys = Readonly<Record<string, string | null | undefined>>;

/** The outside casinos speak one Serbian. */
const SERBIAN = ['sr_ME', 'ba'];

/** Leads to the two outside casinos, which take the user's session along. Without a site there is no address. */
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

  /** The slots of either casino, or a section of the redesigned one. */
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

  /** With parameters the site leads on to what they name. */
  async openVorivCasino(redirectParams?: string | null, isEasit?: boolean): Promise<void> {
    this.open(await this.openVorivCasinoSub(redirectParams, isEasit));
  }

  /** The operations with this ending open nothing: the page with the casino's frame asks them for its address. */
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

  /** Leaves the web site, to which the way back does not lead; the native app stays where it is. */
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

  /** Either casino is off without its slots. */
  siteOf(isEasit: boolean, type: CasinoSection | null): string | null | undefined {
    const [slots, live] = isEasit ? ['EASIT_URL', 'easitCasinoLiveUrl'] : ['VORIV_URL', 'casinoLiveUrl'];
    const isOn = this.valueOf('VORIV_URL') || (isEasit && this.valueOf('EASIT_URL'));
    return isOn ? this.valueOf(type === 'live' ? live : slots) : null;
  }

  siteAddress(site: string | null | undefined, keys: SiteKeys): string | null {
    if (!site) return null;
    const given = Object.entries(keys).filter(([, value]) => value != null);
    // What follows a "#" would take the session with it.
    return `${site}?${given.map(([key, value]) => `${key}=${value!.replace(/#.*/s, '')}`).join('&')}`;
  }

  siteLanguage(): string {
    const language = this.translate.getCurrentLang() ?? '';
    return SERBIAN.includes(language) ? 'sr' : language;
  }

  /** A session without its user would open nothing. */
  withSession(address: string | null, user: IUserInfo | null): string | null {
    const token = this.authState.getToken();
    return address && token && user?.uuid ? `${address}&sessionId=${token}&userUuid=${user.uuid}` : address;
  }

  private buyBonus(setting: string, user: IUserInfo | null): string | null {
    const address = this.withSession(this.getBuyBonusSectionUrl(), user);
    const tab = this.valueOf(setting);
    return address && tab ? `${address}&tab=${tab}` : address;
  }

  private visitor(desktop = 'desk'): SiteKeys {
    return { deviceType: this.choosePlatform('mobile', desktop), v: '2', locale: this.siteLanguage() };
  }

  private app(): SiteKeys {
    return { app: this.platform.isNative() ? 'true' : null };
  }

  /** Properties are among the instance's parameters. */
  private valueOf(name: string): string | null | undefined {
    return this.parameters.getIcParameterValue(name);
  }

  private open(address: string | null): void {
    if (address) this.browser.openExternalLinkInDefaultBrowser(address);
  }
}
