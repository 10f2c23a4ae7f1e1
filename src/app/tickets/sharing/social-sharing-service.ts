/*
 * Opens share pages by appending a link to a network's base address from the settings. Both share
 * methods go through `openExternalLink`, where `inApp` decides between the browser inside the app
 * and the default browser. The base addresses are read once, when the service is created, so a
 * later change of the settings has no effect on it.
 */
import { Service, inject } from '@angular/core';
import { InAppBrowserService } from '../../core/device/in-app-browser-service';
import { UtilsService } from '../../core/device/utils-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';

/** Opens the pages of social networks where a link can be shared. */
@Service()
export class SocialSharingService {
  private readonly browser = inject(InAppBrowserService);
  private readonly utils = inject(UtilsService);
  private readonly parameters = inject(ParameterUtils);
  private readonly facebookShareUrl = this.parameters.getIcParameterValue('facebookShareUrl');
  private readonly twitterShareUrl = this.parameters.getIcParameterValue('twitterShareUrl');

  /** An instance can have one of the networks, both or none. */
  canShareVia(network: 'facebook' | 'twitter'): boolean {
    return !!(network === 'facebook' ? this.facebookShareUrl : this.twitterShareUrl);
  }

  /**
   * The link is appended unchanged, so the caller does any encoding it needs. Ask `canShareVia`
   * first, because a missing base address would end up as text in the URL.
   */
  shareUrlViaFacebook(link: string, inApp: boolean): void {
    this.openExternalLink(`${this.facebookShareUrl}${link}`, inApp);
  }

  shareViaTwitter(link: string, inApp: boolean): void {
    this.openExternalLink(`${this.twitterShareUrl}${link}`, inApp);
  }

  openExternalLink(url: string, inApp: boolean): void {
    if (inApp) this.browser.openExternalLinkInApp(url);
    else this.browser.openExternalLinkInDefaultBrowser(url);
  }

  isPlatformAndroid(): boolean {
    return this.utils.isPlatformAndroid();
  }

  isPlatformIos(): boolean {
    return this.utils.isPlatformIos();
  }
}
