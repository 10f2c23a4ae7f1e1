import { Service } from '@angular/core';
import { clearAllCookies } from './clear-cookies';
import { consentGiven } from './cookie-consent';
import { OutsideParty } from './outside-party';
import { addElement, cookieValue, removeNodeById } from './page-elements';
import { ClickDimension } from './parties/click-dimension';
import { Dga } from './parties/dga';
import { Eskimi } from './parties/eskimi';
import { Evolution } from './parties/evolution';
import { FacebookPixel } from './parties/facebook-pixel';
import { FastTrack } from './parties/fast-track';
import { Globalbet } from './parties/globalbet';
import { GoogleTags } from './parties/google-tags';
import { Incode } from './parties/incode';
import { Infobip } from './parties/infobip';
import { Instana } from './parties/instana';
import { Liw } from './parties/liw';
import { Midas } from './parties/midas';
import { Monri } from './parties/monri';
import { Ocamba } from './parties/ocamba';
import { Oddin } from './parties/oddin';
import { PostAffiliatePro } from './parties/post-affiliate-pro';
import { Sportradar } from './parties/sportradar';
import { TrafficJunky } from './parties/traffic-junky';
import { Truconversion } from './parties/truconversion';
import { Twitter } from './parties/twitter';
import { ZoomAnalytics } from './parties/zoom-analytics';
import { type Moment, PARTIES, type PartyName } from './party-table';

const Advertisers = GoogleTags(
  FacebookPixel(
    Twitter(TrafficJunky(ClickDimension(Eskimi(Sportradar(Midas(PostAffiliatePro(OutsideParty))))))),
  ),
);
const Tools = Instana(Infobip(FastTrack(ZoomAnalytics(Truconversion(Ocamba(Monri(Incode(Advertisers))))))));
const Games = Oddin(Dga(Evolution(Liw(Globalbet(Tools)))));

/**
 * Lets the outside parties into the page, each only when the operator has configured it. Ids and user
 * values reach them as values of their command functions; no script text is ever built from them.
 */
@Service()
export class ScriptLoaderService extends Games {
  private readonly present = new Set<PartyName>();

  /** Those who have come with a start are not let in again by the visitor's answer. */
  letIn(moment: Moment): void {
    for (const name of Object.keys(PARTIES) as PartyName[]) {
      const party = PARTIES[name];
      if (!('when' in party) || !(party.when as readonly Moment[]).includes(moment)) continue;
      if (!this.needed(name) || (this.present.has(name) && !moment.startsWith('start'))) continue;
      this.present.add(name);
      party.load.forEach((operation) => void this.run(operation));
    }
  }

  /** The set that a visit starts with; its second half needs the visitor's consent. */
  async initScripts(): Promise<void> {
    this.letIn('answer');
    if ((await this.isAnalyticEnabled()) === true) this.letIn('consent');
    else clearAllCookies();
  }

  async isAnalyticEnabled(): Promise<unknown> {
    return consentGiven(localStorage);
  }

  clearAllCookies(): void {
    clearAllCookies();
  }

  isScriptLoaded(address: string): boolean {
    return [...document.scripts].some((script) => script.getAttribute('src') === address);
  }

  removeNodeById(id: string): void {
    removeNodeById(id);
  }

  getCookieValue(name: string): string | null {
    return cookieValue(name);
  }

  loadMetaTags(): void {
    const store = this.property('appleItunesAppId');
    const tags = {
      'apple-itunes-app': store && `app-id=${store}`,
      'facebook-domain-verification': this.property('fbDomainVerification'),
      'google-site-verification': this.property('googleSiteVerificationId'),
    };
    for (const [name, content] of Object.entries(tags)) {
      if (content) addElement('head end', 'meta', { name, content });
    }
  }

  preloadJackpotAnimationVideoResource(small: boolean, ios: boolean): void {
    const file = `jackpot-video-${small ? '500' : '1200'}${ios ? '-ios.mov' : '.webm'}`;
    const href = `${this.parameters.getIcParameterValue('vudo2FaceUrl')}/assets/video/${file}`;
    addElement('head end', 'link', { rel: 'preload', as: 'fetch', href });
  }

  /** One party that fails keeps no other out. */
  private async run(operation: Operation): Promise<void> {
    try {
      await this[operation]();
    } catch (error) {
      console.warn(`${operation} failed:`, error);
    }
  }
}

type Loaded = Extract<(typeof PARTIES)[PartyName], { readonly load: unknown }>;
type Operation = Loaded['load'][number];
