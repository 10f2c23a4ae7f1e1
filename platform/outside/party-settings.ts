/*
 * Builds two fixed sets of settings that name paths below `/outside`, and picks one of them by a
 * flag. Both are made once, when the module loads: first the smaller set, then the larger, which
 * spreads each section of the smaller ahead of its own entries. Lists are packed into single
 * strings with separators such as `#`, `;` and `:`. The film routes and the media settings take
 * the path prefix from here, so changing it moves their URLs too.
 */
import { FLASH_SPORTS } from './flash-bets/flash-events.ts';
import { ELSEWHERE } from './site-elsewhere.ts';

/**
 * The larger set must spread these sections one by one. Spreading `USUAL` as a whole would let the
 * new `properties` object replace the old one, and the usual entries would be lost.
 */
interface Settings {
  /**
   * Ids such as `'2000'` are strings as well. In the template literals just `${` starts a
   * substitution, so `{uid}` and `{order_id}` stay in the value as written.
   */
  readonly properties: Readonly<Record<string, string>>;
  /**
   * Switches are the text `'true'`, not a boolean. `'kero.sportMap'` is joined from
   * `FLASH_SPORTS`: entries a to x and b to y would give `a:x#b:y`, so neither keys nor values may
   * hold those two separators.
   */
  readonly instanceParameters: Readonly<Record<string, string>>;
  /**
   * The first item tells the type of the second: here `'S'` goes with a string and `'B'` with a
   * boolean. As `value` is `unknown`, the compiler does not notice a pair that disagrees.
   */
  readonly serverParameters: Readonly<Record<string, readonly [type: string, value: unknown]>>;
}

/** Path of the stand-ins for external parties. */
export const OUTSIDE = '/outside';

/** Parties that most operators have: analytics, one advertiser, affiliates, monitoring and a chat. */
const USUAL: Settings = {
  properties: {
    'statsPerform.allowedScripts': `${OUTSIDE}/stats-perform/player.js`,
    'outsideHost.tagManager': `${OUTSIDE}/tag-manager`,
    'outsideHost.facebook': `${OUTSIDE}/facebook`,
    'outsideHost.facebookPixel': `${OUTSIDE}/facebook`,
    'outsideHost.instana': `${OUTSIDE}/instana`,
    'outsideHost.instanaReports': `${OUTSIDE}/instana`,
    'outsideHost.sportradarTags': `${OUTSIDE}/sportradar`,
    'outsideHost.captcha': `${OUTSIDE}/captcha`,
    'outsideHost.maps': `${OUTSIDE}/maps`,
    'googleMaps.apiKey': 'maps-key',
    'outsideTag.googleTags.registration': 'step-1',
    'outsideTag.googleTags.confirmedRegistration': 'step-2',
    'outsideTag.googleTags.activation': 'activated',
    'outsideTag.googleTags.deposit': 'deposit',
    ga4TagManager: 'GTM-KORVAN',
    googleTagsId: 'AW-1000',
    facebookPixelId: '2000',
    instanaTagId: 'monitoring-key',
    sportradarTagsId: '3000',
    sportradarTagsEvents: 'casino.betslip,betting.betslip,track.betting.betPlaced',
    postaffiliateproId: 'pap_x2s6df8d',
    postaffiliateproSrc: `${OUTSIDE}/affiliates/tracker.js`,
    postaffiliateproAdvertiserPostback: `${OUTSIDE}/affiliates/postback?uid={uid}&order={order_id}`,
  },
  instanceParameters: {
    'snap_odds.scriptUrl': `${OUTSIDE}/odds-scanner/scanner.js`,
    'snap_odds.stylesheetUrl': `${OUTSIDE}/odds-scanner/scanner.css`,
    enabledAnalyticsEvents: [
      'login',
      'registration',
      'outbound_link_click',
      'filter_applied',
      'deposit',
      'download',
      'contact',
      'view_item_list',
      'select_item',
      'view_item',
      'add_to_cart',
      'remove_from_cart',
      'purchase',
    ].join('#'),
    sportradarItemCategory: 'S=Soccer;B=Basketball;T=Tennis',
    merchant_id: '12',
    recaptchaV3PublicKey: 'captcha-key',
    infobipLiveChatToken: 'chat-token',
    infobipLiveChatSrc: `${OUTSIDE}/chat/widget.js`,
  },
  serverParameters: {
    POST_AFFILIATE_PRO_ACTION_CODES_TOKEN: ['S', 'Registration@REG1#Deposit@DEP1'],
    VUDO_ENABLE_SNAP_ODDS: ['B', true],
  },
};

const ROCKETMAN = `rocketman@${ELSEWHERE}${OUTSIDE}/games/ELBET/rocketman/index.html`;

/** The parties above, and all others. */
const ALL: Settings = {
  properties: {
    ...USUAL.properties,
    'outsideHost.twitter': `${OUTSIDE}/twitter`,
    'outsideHost.twitterConversions': `${OUTSIDE}/twitter`,
    'outsideHost.twitterAnalytics': `${OUTSIDE}/twitter`,
    'outsideHost.twitterShort': `${OUTSIDE}/twitter`,
    'outsideHost.midas': `${OUTSIDE}/midas`,
    'outsideHost.trafficJunky': `${OUTSIDE}/traffic-junky`,
    'outsideHost.zoomAnalytics': `${OUTSIDE}/zoom-analytics`,
    'outsideHost.clickDimension': `${OUTSIDE}/click-dimension`,
    'outsideHost.truconversion': `${OUTSIDE}/truconversion`,
    'outsideHost.eskimi': `${OUTSIDE}/eskimi`,
    'outsideHost.ocamba': `${OUTSIDE}/ocamba`,
    'outsideHost.sprinklr': `${OUTSIDE}/support`,
    'outsideTag.twitter.registration': 'registered',
    'outsideTag.twitter.deposit': 'deposited',
    'outsideTag.trafficJunky.account': '4000',
    additionalGoogleTagsId: 'GTM-MORE',
    twitterTagsId: '5000',
    midasPixelId: '6000',
    trafficJunkyId: '7000',
    zoomAnalyticsId: 'zoom-id',
    clickDimensionTagsId: '8000',
    truconversionId: '9000',
    eskimiAudienceTagId: '9100',
    conversationTagId: '9200',
    appleItunesAppId: '123456789',
    fbDomainVerification: 'facebook-proof',
    googleSiteVerificationId: 'google-proof',
  },
  instanceParameters: {
    ...USUAL.instanceParameters,
    'sprinklr.enabled': 'true',
    'sprinklr.appId': 'korvan-support',
    enableGoogleTag: 'true',
    googleTagIdMobile: 'GTM-MOBILE',
    'fastTrack.brand': 'korvan',
    'fastTrack.crmScript': `${OUTSIDE}/crm/crm.js`,
    'fastTrack.contactEmail': 'podrska@korvan.example',
    enableFastTrackRichInbox: 'true',
    oddinIFrameScriptUrl: `${OUTSIDE}/esports/frame.js`,
    oddinIFrameBaseUrl: `${OUTSIDE}/esports/site`,
    oddinIFrameBrandToken: 'korvan',
    evolutionIFrameScriptUrl: `${OUTSIDE}/casino/frame.js`,
    globalbetIFrameScriptUrl: `${OUTSIDE}/casino/virtual-sports.js`,
    ocambaScriptTag: 'ocamba-tag',
    'kero.scriptUrl': `${OUTSIDE}/flash-bets/widget.js`,
    'kero.bannerScriptUrl': `${OUTSIDE}/flash-bets/banner.js`,
    'kero.partnerName': 'korvan',
    'kero.sportMap': Object.entries(FLASH_SPORTS)
      .map((names) => names.join(':'))
      .join('#'),
    'kero.enableDeskMultiView': 'true',
    'externalLinks.ticketBannerFrame': `${OUTSIDE}/widgets/ticket-banner`,
    vorivWidget: `${OUTSIDE}/widgets/slots`,
    rocketman_widget_url: `${OUTSIDE}/widgets/rocketman?jackpots=GSB&ccy=$ccy$`,
    alea_widget_url_1: `${OUTSIDE}/widgets/jackpot?ccy=$ccy$&operator=$instnce$`,
  },
  serverParameters: {
    ...USUAL.serverParameters,
    B_USE_FAST_TRACK: ['B', true],
    ELBET_GAME_URL_CONFIGURATION: ['S', ROCKETMAN],
    ELBET_GAME_DEMOURL_CONFIGURATION: ['S', ROCKETMAN],
  },
};

/**
 * Hands out the shared object itself, not a copy. `readonly` binds the compiler alone, so a caller
 * that wants to change something has to copy it first.
 */
export const partySettings = (isShowcase: boolean): Settings => (isShowcase ? ALL : USUAL);
