import { inject } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import { filter } from 'rxjs';
import { AppSettings } from '../core/settings/app-settings';
import { UserInfoService } from '../core/user/user-info-service';
import {
  type MarketingGame,
  type MarketingMatch,
  convertCurrency,
  gamePayload,
  given,
  matchPayload,
} from './marketing-payloads';
import {
  PIXEL,
  addElement,
  addNoscript,
  addScript,
  command,
  pageGlobals,
  removeNodeById,
  showData,
  withQuery,
} from './page-elements';
import { SPORTRADAR_SPORTS } from './sportradar-sports';

const GOOGLE_TAGS = {
  registration: ['gt_script_regis', 'gt_noscript_regis'],
  confirmed: ['gt_script_confirmregis', 'gt_noscript_confirmregis'],
  deposit: ['gt_script_deposit', 'gt_noscript_deposit'],
};
const PIXEL_TAGS = [
  'fbp_script_reg_start',
  'fbp_script_reg_activate',
  'fbp_script_reg_finish',
  'fbp_script_deposit',
];
const TWITTER_TAGS = [
  'tw_global_script',
  'tw_script_reg_finish',
  'tw_noscript_reg_finish',
  'tw_script_deposit',
  'tw_noscript_deposit',
];
const CLICK_DIMENSION_TAGS = ['cdt_script_reg_start', 'cdt_script_reg_finish'];
const SPORTRADAR_TAGS = [
  'srt_script_reg_start',
  'srt_script_reg_finish',
  'srt_script_login',
  'srt_script_first_deposit',
  'srt_script_deposit',
  'srt_script_bet_placed',
  'srt_script_match',
  'srt_script_match_betslip',
  'srt_script_game_preview',
  'srt_script_game_selected',
];

/**
 * Tells the advertising parties of the user's steps. Each event goes to the party's command function as
 * values; an inert element with a fixed id holds the same values in the page until it is removed.
 */
export abstract class MarketingEventTags {
  protected readonly settings = inject(AppSettings);
  protected readonly userInfo = inject(UserInfoService);
  protected readonly translate = inject(TranslateService);
  protected sportRadarSportMap: Readonly<Record<string, string>> = {};
  private readonly router = inject(Router);

  loadGoogleTagRegistration(): void {
    this.conversion('gt_script_regis', 'registration');
  }

  loadGoogleTagConfirmedRegistration(): void {
    this.conversion('gt_script_confirmregis', 'confirmedRegistration');
  }

  loadGoogleTagRegistrationActivate(): void {
    this.conversion('gt_script_regis_activate', 'activation');
  }

  loadGoogleTagDeposit(_: unknown, value: number | string, transactionId: string, currency: string): void {
    this.conversion('gt_script_deposit', 'deposit', {
      value: String(value),
      currency: convertCurrency(currency),
      transaction_id: transactionId,
    });
  }

  removeGoogleTagRegistration(): void {
    this.removeWhen('googleTagsId', GOOGLE_TAGS.registration);
  }

  removeGoogleTagConfirmedRegistration(): void {
    this.removeWhen('googleTagsId', GOOGLE_TAGS.confirmed);
  }

  removeGoogleTagDeposit(): void {
    this.removeWhen('googleTagsId', GOOGLE_TAGS.deposit);
  }

  removeGoogleTags(): void {
    this.removeWhen('googleTagsId', [...Object.values(GOOGLE_TAGS).flat(), 'gt_script_regis_activate']);
  }

  loadFBPixelRegistrationStart(): void {
    this.pixelEvent('fbp_script_reg_start', 'Lead');
  }

  loadFBPixelRegistrationActivate(): void {
    this.pixelEvent('fbp_script_reg_activate', 'AddToCart');
  }

  loadFBPixelFinish(): void {
    this.pixelEvent('fbp_script_reg_finish', 'InitiateCheckout');
  }

  loadFBPixelDeposit(value: number | string, currency?: string | null): void {
    this.pixelEvent(
      'fbp_script_deposit',
      'Purchase',
      given({ value, currency: currency && convertCurrency(currency) }),
    );
  }

  removeFBPixelTags(): void {
    this.removeWhen('ga4TagManager', PIXEL_TAGS);
  }

  updateFBPixelTagsForUrl(): void {
    this.atEveryNavigation(() => this.removeFBPixelTags());
  }

  loadTwitterRegistrationFinish(): void {
    this.twitterConversion('reg_finish', 'registration', 0, 0);
  }

  loadTwitterDeposit(amount: number | string): void {
    this.twitterConversion('deposit', 'deposit', String(amount), 1);
  }

  removeTwitterTags(): void {
    this.removeWhen('twitterTagsId', TWITTER_TAGS);
  }

  updateTwitterTagsForUrl(): void {
    this.atEveryNavigation(() => this.removeTwitterTags());
  }

  async loadTrafficJunkyRegistrationFinish(): Promise<void> {
    const id = this.property('trafficJunkyId');
    const host = this.outsideHost('trafficJunky');
    const user = id && host && (await this.userInfo.getIUserInfo());
    if (!user) return;
    const account = this.vendorSetting('trafficJunky.account');
    const query = { a: account, member_id: id, cb: Date.now(), cti: user.uuid };
    const src = withQuery(`${host}/tj_ads_pt`, query);
    addElement('body end', 'img', { ...PIXEL, id: `${account}_cpa_testing`, border: '0', src });
  }

  loadClickDimensionRegistrationStart(): void {
    if (!this.property('clickDimensionTagsId')) return;
    this.event('cdt_script_reg_start', '_oktrk', 'send', { tag: 'Registration', value: 'start' });
  }

  async loadClickDimensionRegistrationFinish(): Promise<void> {
    const user = this.property('clickDimensionTagsId') && (await this.userInfo.getIUserInfo());
    if (!user) return;
    const data = { tag: 'Registration', value: 'finish', email: user.uuid };
    this.event('cdt_script_reg_finish', '_oktrk', 'send', data);
  }

  removeClickDimensionTags(): void {
    this.removeWhen('clickDimensionTagsId', CLICK_DIMENSION_TAGS);
  }

  updateClickDimensionForUrl(): void {
    this.atEveryNavigation(() => this.removeClickDimensionTags());
  }

  loadConversationTagScript(): void {
    if (this.property('conversationTagId'))
      this.event('conversation_tag_script', 'esk', 'track', 'Conversion');
  }

  removeConversationTagScript(): void {
    this.removeWhen('conversationTagId', ['conversation_tag_script']);
  }

  loadSportradarSportMap(): void {
    this.sportRadarSportMap = SPORTRADAR_SPORTS;
  }

  loadSportradarRegistrationStart(): void {
    this.adEvent('srt_script_reg_start', 'track.user.registration', { action: 'start' });
  }

  loadSportradarRegistrationFinish(userId?: string | null): void {
    if (userId)
      this.adEvent('srt_script_reg_finish', 'track.user.registration', { action: 'complete', userId });
  }

  loadSportradarLogin(userId: string): void {
    this.adEvent('srt_script_login', 'track.user.login', { action: 'complete', userId });
  }

  loadSportradarFirstDeposit(userId: string, transactionId: string, amount: number, currency: string): void {
    const data = {
      action: 'created',
      label: 'first_deposit',
      userId,
      ...given({ transactionId, amount, currency }),
    };
    this.adEvent('srt_script_first_deposit', 'track.betting.deposit', data);
  }

  loadSportradarDeposit(userId: string, transactionId: string, amount: number, currency: string): void {
    const data = { action: 'created', ...given({ userId, transactionId, amount, currency }) };
    this.adEvent('srt_script_deposit', 'track.betting.deposit', data);
  }

  loadSportradarBetPlaced(
    userId: string,
    transactionId: string,
    amount: number,
    currency: string,
    contentIds: readonly (string | number)[],
  ): void {
    if (!this.isAdEventEnabled('track.betting.betPlaced')) return;
    const data = { action: 'created', ...given({ userId, transactionId, amount, currency }) };
    const contents = contentIds?.length ? { contentIds: contentIds.map(String) } : {};
    this.adEvent('srt_script_bet_placed', 'track.betting.betPlaced', { ...data, ...contents });
  }

  loadSportradarMatchPage(match: MarketingMatch | null): void {
    this.matchEvent('srt_script_match', 'srt.retargeting', match);
  }

  /** This event and the next are switched on by each other's names; the vendor's set-up expects it so. */
  loadSportradarMatchBetSlip(match: MarketingMatch | null): void {
    if (this.isAdEventEnabled('casino.betslip'))
      this.matchEvent('srt_script_match_betslip', 'srt.betslip', match);
  }

  loadSportradarCasinoGameSelected(game: MarketingGame | null, image?: string): void {
    if (this.isAdEventEnabled('betting.betslip'))
      this.gameEvent('srt_script_game_selected', 'srt.betslip', game, image);
  }

  loadSportradarCasinoGamePreview(game: MarketingGame | null, image?: string): void {
    this.gameEvent('srt_script_game_preview', 'srt.retargeting', game, image);
  }

  removeSportradarTags(): void {
    SPORTRADAR_TAGS.forEach(removeNodeById);
  }

  updateSportradarTags(): void {
    if (this.property('sportradarTagsId')) this.atEveryNavigation(() => this.removeSportradarTags());
  }

  protected property(name: string): string | undefined {
    return this.settings.properties?.[name] as string | undefined;
  }

  /** Where a party's library and pixels are served from: a setting of the deployment. */
  protected outsideHost(party: string): string | undefined {
    return this.property(`outsideHost.${party}`);
  }

  private vendorSetting(name: string): string {
    return this.property(`outsideTag.${name}`) ?? '';
  }

  private event(id: string, commandName: string, ...values: unknown[]): void {
    showData('head end', id, values);
    command(commandName, ...values);
  }

  private conversion(id: string, label: string, more: object = {}): void {
    const tag = this.property('googleTagsId');
    const send_to = `${tag}/${this.vendorSetting(`googleTags.${label}`)}`;
    if (tag) this.event(id, 'gtag', 'event', 'conversion', { send_to, ...more });
  }

  private pixelEvent(id: string, name: string, data?: object): void {
    if (!this.property('ga4TagManager')) return;
    if (data) this.event(id, 'fbq', 'track', name, data);
    else this.event(id, 'fbq', 'track', name);
  }

  private twitterConversion(event: string, setting: string, amount: string | number, quantity: number): void {
    const host = this.outsideHost('twitterConversions');
    if (!this.property('twitterTagsId') || !host) return;
    const txn_id = this.vendorSetting(`twitter.${setting}`);
    const sale = { tw_sale_amount: amount, tw_order_quantity: quantity };
    addScript(`${host}/oct.js`, {
      place: 'body end',
      attributes: { id: 'tw_global_script' },
      onLoad: () => {
        const { conversion } = (pageGlobals()['twttr'] ?? {}) as {
          conversion?: { trackPid(...v: unknown[]): void };
        };
        conversion?.trackPid(txn_id, sale);
      },
    });
    showData('body end', `tw_script_${event}`, [txn_id, sale]);
    const query = { txn_id, p_id: 'Twitter', ...sale };
    const images = ['twitterAnalytics', 'twitterShort']
      .map((party) => this.outsideHost(party))
      .filter((party) => !!party)
      .map((party) => ({ ...PIXEL, src: withQuery(`${party}/i/adsct`, query) }));
    addNoscript('body end', { id: `tw_noscript_${event}` }, 'img', ...images);
  }

  private adEvent(id: string, event: string, payload: object): void {
    if (!this.property('sportradarTagsId')) return;
    const commands = pageGlobals()['srtmCommands'] as unknown[] | undefined;
    showData('head end', id, { event, payload });
    commands?.push({ event, payload });
  }

  private isAdEventEnabled(name: string): boolean {
    return (this.property('sportradarTagsEvents') ?? '').split(',').includes(name);
  }

  private matchEvent(id: string, event: string, match: MarketingMatch | null): void {
    const sport = match && this.sportRadarSportMap[match.sport];
    if (!sport) return;
    removeNodeById(id);
    this.adEvent(id, event, matchPayload(match, sport, this.translate.getCurrentLang() ?? ''));
  }

  private gameEvent(id: string, event: string, game: MarketingGame | null, image?: string): void {
    if (!game) return;
    removeNodeById(id);
    this.adEvent(id, event, gamePayload(game, image, window.location.origin));
  }

  private removeWhen(enabledBy: string, ids: readonly string[]): void {
    if (this.property(enabledBy)) ids.forEach(removeNodeById);
  }

  private atEveryNavigation(remove: () => void): void {
    this.router.events.pipe(filter((event) => event instanceof NavigationStart)).subscribe(remove);
  }
}
