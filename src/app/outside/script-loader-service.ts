import { Service, inject } from '@angular/core';
import { type Observable, ReplaySubject, filter } from 'rxjs';
import { AuthStateService } from '../core/session/auth-state-service';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { clearAllCookies } from './clear-cookies';
import { fastTrackSettings } from './fast-track-settings';
import { MarketingEventTags } from './marketing-event-tags';
import {
  PIXEL,
  addElement,
  addNoscript,
  addScript,
  command,
  cookieValue,
  defineCommandQueue,
  pageGlobals,
  removeNodeById,
  showData,
  unharmed,
  withQuery,
} from './page-elements';

/**
 * Puts the outside parties' scripts into the page, each only when the operator has configured it. Ids and
 * user values reach them as values of their command functions; no script text is ever built from them.
 */
@Service()
export class ScriptLoaderService extends MarketingEventTags {
  private readonly parameters = inject(ParameterUtils);
  private readonly authState = inject(AuthStateService);
  private readonly oddinScriptLoaded$ = new ReplaySubject<boolean>(1);
  private readonly dgaScriptLoaded$ = new ReplaySubject<boolean>(1);
  private readonly gtmScriptLoaded$ = new ReplaySubject<boolean>(1);

  /** The set that a visit starts with; its second half needs the visitor's consent. */
  async initScripts(): Promise<void> {
    this.loadDgaScript();
    this.loadGoogleTagManager();
    this.loadMetaTags();
    void this.loadInstanaScript();
    this.loadEvolutionIFrameScript();
    this.loadOddinScript();
    if ((await this.isAnalyticEnabled()) !== true) return clearAllCookies();

    this.loadPostAffiliatePro();
    // Every reload loads the pixel too: the visit is counted once.
    if (!pageGlobals()['fbq']) this.loadPixel();
    this.loadGoogleTags();
    this.loadAdditionalGoogleTags();
    this.loadClickDimension();
    this.updateClickDimensionForUrl();
    this.loadZoomAnalytics();
    this.loadSportradarTags();
    this.loadSportradarSportMap();
    this.updateSportradarTags();
    this.loadTruconversionScript();
  }

  /** A visitor who was never asked, or whose answer can't be read, has not refused. */
  async isAnalyticEnabled(): Promise<unknown> {
    const text = localStorage.getItem('consent');
    if (!text) return true;
    try {
      return (JSON.parse(text) as { consent?: unknown } | null)?.consent;
    } catch {
      return true;
    }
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

  getOddinScriptLoadedAsObservable(): Observable<boolean> {
    return this.oddinScriptLoaded$.asObservable();
  }

  getDgaScriptLoadedAsObservable(): Observable<boolean> {
    return this.dgaScriptLoaded$.pipe(filter((loaded) => loaded));
  }

  getGtmScriptLoadedAsObservable(): Observable<boolean> {
    return this.gtmScriptLoaded$.pipe(filter((loaded) => loaded));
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

  loadGoogleTagManager(): void {
    const id = this.instance('googleTagIdMobile');
    if (id && this.parameters.isIcParameterOn('enableGoogleTag'))
      this.addTagManager(id, 'head end', 'body end');
  }

  loadGoogleTags(): void {
    const id = this.property('googleTagsId');
    const host = this.outsideHost('tagManager');
    if (!id || !host) return;
    addScript(withQuery(`${host}/gtag/js`, { id }));
    const globals = pageGlobals();
    const layer = (globals['dataLayer'] ??= []) as unknown[];
    // The library knows its calls by their being an arguments object, which an arrow function lacks.
    globals['gtag'] = function () {
      // eslint-disable-next-line prefer-rest-params
      layer.push(arguments);
    };
    command('gtag', 'js', new Date());
    command('gtag', 'config', id);
  }

  loadAdditionalGoogleTags(): void {
    const id = this.property('additionalGoogleTagsId');
    if (id && this.addTagManager(id, 'head start', 'body start')) this.gtmScriptLoaded$.next(true);
  }

  loadGA4TagManager(): void {
    const id = this.property('ga4TagManager');
    if (id) this.addTagManager(id, 'head end', 'body end');
  }

  loadPixel(): void {
    const id = this.property('facebookPixelId');
    const host = this.outsideHost('facebook');
    if (!id || !host) return;
    defineCommandQueue('fbq', 'queue', 'callMethod', { loaded: true, version: '2.0' });
    pageGlobals()['_fbq'] ??= pageGlobals()['fbq'];
    const isNew = addScript(`${host}/en_US/fbevents.js`);
    command('fbq', 'init', id);
    command('fbq', 'track', 'PageView');
    const src = withQuery(`${this.outsideHost('facebookPixel')}/tr`, { id, ev: 'PageView', noscript: 1 });
    if (isNew) addNoscript('head end', {}, 'img', { ...PIXEL, src });
  }

  loadTwitter(): void {
    const id = this.property('twitterTagsId');
    const host = this.outsideHost('twitter');
    if (!id || !host) return;
    defineCommandQueue('twq', 'queue', 'exe', { version: '1.1' });
    addScript(`${host}/uwt.js`, { place: 'body end' });
    command('twq', 'init', id);
    command('twq', 'track', 'PageView');
  }

  loadMidasPixel(): void {
    const id = this.property('midasPixelId');
    const host = this.outsideHost('midas');
    if (!id || !host) return;
    addElement('head end', 'img', {
      ...PIXEL,
      src: `${host}/MidasPixel/IndexAsync/${encodeURIComponent(id)}/`,
    });
  }

  loadPostAffiliatePro(): void {
    const id = this.property('postaffiliateproId');
    const address = this.property('postaffiliateproSrc');
    if (id && address) addScript(address, { attributes: { id, charset: 'utf-8' } });
  }

  loadZoomAnalytics(): void {
    const id = this.property('zoomAnalyticsId');
    const host = this.outsideHost('zoomAnalytics');
    if (!id || !host) return;
    const globals = pageGlobals();
    const queue = (globals['_zaq'] ??= []) as unknown[];
    globals['__za_api'] ??= (...action: unknown[]) => queue.push(action);
    const isNew = addScript(`${host}/${encodeURIComponent(id)}/widget.js`, { place: 'body start' });
    if (!isNew) command('__za_api', 'newPage');
  }

  loadClickDimension(): void {
    const id = this.property('clickDimensionTagsId');
    const host = this.outsideHost('clickDimension');
    if (!id || !host) return;
    defineCommandQueue('_oktrk', 'q');
    addScript(`${host}/oktrk.js`, { place: 'head start' });
    command('_oktrk', 'create', id);
  }

  loadSportradarTags(): void {
    const id = this.property('sportradarTagsId');
    const host = this.outsideHost('sportradarTags');
    if (!id || !host) return;
    pageGlobals()['srtmCommands'] ??= [];
    const address = withQuery(`${host}/dist/tag-manager.js`, { id });
    addScript(address, { attributes: { 'data-srtmn': 'srtmCommands' } });
  }

  loadTruconversionScript(): void {
    const id = this.property('truconversionId');
    const host = this.outsideHost('truconversion');
    if (!id || !host) return;
    pageGlobals()['_tip'] ??= [];
    addScript(`${host}/ti-js/${encodeURIComponent(id)}.js`, { attributes: { id: 'ti-js' } });
  }

  loadAudienceTagScript(): void {
    const id = this.property('eskimiAudienceTagId');
    const host = this.outsideHost('eskimi');
    const address = this.property('eskimiScriptUrl') || (host && `${host}/assets/js/e/gtr.min.js?_=0.0.0.3`);
    if (!id || !address) return;
    defineCommandQueue('esk');
    addScript(address, { place: 'head start', attributes: { id: 'audience_tag_script' } });
    command('esk', 'init', id);
  }

  async loadInstanaScript(): Promise<void> {
    const id = this.property('instanaTagId');
    const host = this.outsideHost('instana');
    const reportingUrl = this.outsideHost('instanaReports');
    if (!id || !host || !reportingUrl) return;
    const user = await this.userInfo.getIUserInfo();
    removeNodeById('instana_script');
    defineCommandQueue('ineum', 'q', 'callMethod', { v: 2, l: Date.now() });
    pageGlobals()['InstanaEumObject'] = 'ineum';
    const attributes = { id: 'instana_script_sec', crossorigin: 'anonymous' };
    const isNew = addScript(`${host}/eum.min.js`, { attributes });
    const setUp = [['reportingUrl', reportingUrl], ['key', id], ['trackSessions']];
    const calls = [
      ...(isNew ? setUp : []),
      ['user', user?.uuid ?? 'anonymous', user?.username ?? 'anonymous', null],
    ];
    showData('head end', 'instana_script', calls);
    calls.forEach((values) => command('ineum', ...values));
  }

  loadInfobipLivechat(): void {
    const token = this.instance('infobipLiveChatToken');
    const address = this.instance('infobipLiveChatSrc');
    if (!token || !address) return;
    defineCommandQueue('liveChat', 'q', 'callMethod', { l: Date.now() });
    if (addScript(address, { place: 'body end' })) command('liveChat', 'init', token);
  }

  /** The CRM has a sign-in token of its own, a cookie of the platform; the player's session is not its business. */
  loadFastTrackAuthScript(): void {
    const brand = this.instance('fastTrack.brand');
    const address = this.instance('fastTrack.crmScript');
    if (!this.parameters.getParameterValue('B_USE_FAST_TRACK') || !brand || !address) return;
    const signIn = this.authState.isAuthenticated() && cookieValue('ft_jwt');
    if (!signIn) {
      console.error('Session not found');
      return;
    }
    const rich = this.parameters.isIcParameterOn('enableFastTrackRichInbox');
    const globals = pageGlobals();
    globals['sid'] = signIn;
    globals['fasttrackbrand'] = brand;
    if (rich || this.parameters.isIcParameterOn('enableFastTrackOnsiteNotifications')) {
      globals['fasttrack'] = fastTrackSettings({
        rich,
        moreTexts: this.parameters.isIcParameterOn('enableFastTrackRichInboxTranslations'),
        contactEmail: this.instance('fastTrack.contactEmail') ?? '',
        text: (key) => this.translate.instant(key),
      });
    }
    const onLoad = () => {
      const Loader = globals['FastTrackLoader'] as (new () => unknown) | undefined;
      if (Loader) new Loader();
    };
    addScript(address, { place: 'body end', onLoad });
  }

  logoutFastTrackScript(): void {
    const crm = pageGlobals()['FasttrackCrm'] as { logout?(): void } | undefined;
    unharmed('FasttrackCrm', () => crm?.logout?.());
  }

  loadOddinScript(): void {
    const address = this.instance('oddinIFrameScriptUrl');
    if (!address) return;
    addScript(address, {
      attributes: { id: 'oddin-script' },
      onLoad: () => this.oddinScriptLoaded$.next(true),
    });
  }

  loadEvolutionIFrameScript(): void {
    const address = this.instance('evolutionIFrameScriptUrl');
    if (address) addScript(address);
  }

  loadDgaScript(): void {
    const address = this.instance('dgaScriptUrl');
    if (!address || !this.instance('dgaServerUrl')) return;
    addScript(address, { place: 'body end', onLoad: () => this.dgaScriptLoaded$.next(true) });
  }

  loadLiwScript(): void {
    const address = this.instance('liwWidgetURL');
    if (address) addScript(address);
  }

  loadMonriScript(): void {
    const address = this.instance('monriComponentsScriptUrl');
    if (address) addScript(address);
  }

  loadIncodeLoginScript(onLoad?: () => void, onError?: () => void): void {
    const address = this.instance('incode.scriptUrl');
    if (address) addScript(address, { place: 'body end', onLoad, onError });
    else onError?.();
  }

  loadGlobalbetScript(frameAddress: string): void {
    const address = this.instance('globalbetIFrameScriptUrl');
    if (!address) return;
    const onLoad = () => {
      const isMobile = this.settings.application === 'MOBILE';
      const adapter = pageGlobals()['widgetAdapter'] as
        { registerVirtualSports?(...v: unknown[]): void } | undefined;
      adapter?.registerVirtualSports?.(document.getElementById('globalbet'), frameAddress, {
        sticky: isMobile,
        scrollableElement: isMobile ? document.querySelector('.globalbet-container') : null,
      });
    };
    addScript(address, { attributes: { id: 'globalbet-script' }, onLoad });
  }

  removeGlobalbetScript(): void {
    removeNodeById('globalbet-script');
    removeNodeById('globalbet');
  }

  loadOcambaScript(): void {
    const tag = this.instance('ocambaScriptTag');
    const host = this.outsideHost('ocamba');
    if (!tag || !host) return;
    defineCommandQueue('Hood');
    addScript(withQuery(`${host}/sdk/ht.js`, { tag }), { attributes: { crossorigin: 'anonymous' } });
  }

  preloadJackpotAnimationVideoResource(small: boolean, ios: boolean): void {
    const file = `jackpot-video-${small ? '500' : '1200'}${ios ? '-ios.mov' : '.webm'}`;
    const href = `${this.instance('vudo2FaceUrl')}/assets/video/${file}`;
    addElement('head end', 'link', { rel: 'preload', as: 'fetch', href });
  }

  private instance(key: string): string | null | undefined {
    return this.parameters.getIcParameterValue(key);
  }

  /** The tag manager's library reads the data layer; its frame serves browsers without scripts. */
  private addTagManager(
    id: string,
    library: 'head start' | 'head end',
    frame: 'body start' | 'body end',
  ): boolean {
    const host = this.outsideHost('tagManager');
    if (!host) return false;
    if (!addScript(withQuery(`${host}/gtm.js`, { id }), { place: library })) return true;
    const layer = (pageGlobals()['dataLayer'] ??= []) as unknown[];
    layer.push({ 'gtm.start': Date.now(), event: 'gtm.js' });
    const src = withQuery(`${host}/ns.html`, { id });
    addNoscript(frame, {}, 'iframe', { src, height: '0', width: '0', style: 'display:none' });
    return true;
  }
}
