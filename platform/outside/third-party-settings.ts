/*
 * Holds the settings for external services in two sets and returns the one that a flag asks for.
 * The larger set repeats the smaller section by section and then adds its own entries, so an entry
 * added to the smaller appears in both. Everything is computed while the module loads, from the
 * path prefix, the imported sports and the imported site, so the order of the constants matters.
 * Later calls do no work beyond choosing.
 */
import { FLASH_SPORTS } from './flash-bets/flash-events.ts';
import { OTHER_SITE } from './other-site.ts';

/**
 * Keeps three kinds of setting apart, since each has its own names and the last its own shape of
 * value. In `ALL_SETTINGS` each section starts with a spread of the common one, so a name repeated
 * below the spread would win over the common value.
 */
interface Settings {
  /**
   * Several names may share one path: `'outsideHost.facebook'` and `'outsideHost.facebookPixel'`
   * both lead to `/outside/facebook`. Numbers are written as text to fit the type.
   */
  readonly properties: Readonly<Record<string, string>>;
  /**
   * Placeholders such as `$ccy$` survive in the template literals because no brace follows the
   * dollar sign; writing `${ccy}` instead would make it a variable of this module.
   * `enabledAnalyticsEvents` is one string that begins `login#registration#outbound_link_click`,
   * so an event's name must not contain `#`.
   */
  readonly instanceParameters: Readonly<Record<string, string>>;
  /**
   * Each value carries a letter for its type, as in `['B', true]` or `['S',
   * 'Registration@REG1#Deposit@DEP1']`. Here the boolean is a real one, unlike the text `'true'`
   * among the instance parameters. The letter and the value have to be changed together, for the
   * type `unknown` accepts any pair.
   */
  readonly serverParameters: Readonly<Record<string, readonly [type: string, value: unknown]>>;
}

/** Path of the stand-ins for external parties. */
export const OUTSIDE_PATH = '/outside';

/** Parties that most operators have: analytics, one advertiser, affiliates, monitoring and a chat. */
const COMMON_SETTINGS: Settings = {
  properties: {
    'statsPerform.allowedScripts': `${OUTSIDE_PATH}/stats-perform/player.js`,
    'outsideHost.tagManager': `${OUTSIDE_PATH}/tag-manager`,
    'outsideHost.facebook': `${OUTSIDE_PATH}/facebook`,
    'outsideHost.facebookPixel': `${OUTSIDE_PATH}/facebook`,
    'outsideHost.instana': `${OUTSIDE_PATH}/instana`,
    'outsideHost.instanaReports': `${OUTSIDE_PATH}/instana`,
    'outsideHost.sportradarTags': `${OUTSIDE_PATH}/sportradar`,
    'outsideHost.captcha': `${OUTSIDE_PATH}/captcha`,
    'outsideHost.maps': `${OUTSIDE_PATH}/maps`,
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
    postaffiliateproSrc: `${OUTSIDE_PATH}/affiliates/tracker.js`,
    postaffiliateproAdvertiserPostback: `${OUTSIDE_PATH}/affiliates/postback?uid={uid}&order={order_id}`,
  },
  instanceParameters: {
    'snap_odds.scriptUrl': `${OUTSIDE_PATH}/odds-scanner/scanner.js`,
    'snap_odds.stylesheetUrl': `${OUTSIDE_PATH}/odds-scanner/scanner.css`,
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
    infobipLiveChatSrc: `${OUTSIDE_PATH}/chat/widget.js`,
  },
  serverParameters: {
    POST_AFFILIATE_PRO_ACTION_CODES_TOKEN: ['S', 'Registration@REG1#Deposit@DEP1'],
    VUDO_ENABLE_SNAP_ODDS: ['B', true],
  },
};

/**
 * Joins a game's name and its address with `@`. The real game and the demo game both use this one
 * value, so a change here reaches both parameters. It has to be declared before `ALL_SETTINGS`,
 * since reading a `const` ahead of its declaration throws while the module loads.
 */
const ROCKETMAN = `rocketman@${OTHER_SITE}${OUTSIDE_PATH}/games/ELBET/rocketman/index.html`;

/** The parties above, and all others. */
const ALL_SETTINGS: Settings = {
  properties: {
    ...COMMON_SETTINGS.properties,
    'outsideHost.twitter': `${OUTSIDE_PATH}/twitter`,
    'outsideHost.twitterConversions': `${OUTSIDE_PATH}/twitter`,
    'outsideHost.twitterAnalytics': `${OUTSIDE_PATH}/twitter`,
    'outsideHost.twitterShort': `${OUTSIDE_PATH}/twitter`,
    'outsideHost.midas': `${OUTSIDE_PATH}/midas`,
    'outsideHost.trafficJunky': `${OUTSIDE_PATH}/traffic-junky`,
    'outsideHost.zoomAnalytics': `${OUTSIDE_PATH}/zoom-analytics`,
    'outsideHost.clickDimension': `${OUTSIDE_PATH}/click-dimension`,
    'outsideHost.truconversion': `${OUTSIDE_PATH}/truconversion`,
    'outsideHost.eskimi': `${OUTSIDE_PATH}/eskimi`,
    'outsideHost.ocamba': `${OUTSIDE_PATH}/ocamba`,
    'outsideHost.sprinklr': `${OUTSIDE_PATH}/support`,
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
    ...COMMON_SETTINGS.instanceParameters,
    'sprinklr.enabled': 'true',
    'sprinklr.appId': 'korvan-support',
    enableGoogleTag: 'true',
    googleTagIdMobile: 'GTM-MOBILE',
    'fastTrack.brand': 'korvan',
    'fastTrack.crmScript': `${OUTSIDE_PATH}/crm/crm.js`,
    'fastTrack.contactEmail': 'podrska@korvan.example',
    enableFastTrackRichInbox: 'true',
    oddinIFrameScriptUrl: `${OUTSIDE_PATH}/esports/frame.js`,
    oddinIFrameBaseUrl: `${OUTSIDE_PATH}/esports/site`,
    oddinIFrameBrandToken: 'korvan',
    evolutionIFrameScriptUrl: `${OUTSIDE_PATH}/casino/frame.js`,
    globalbetIFrameScriptUrl: `${OUTSIDE_PATH}/casino/virtual-sports.js`,
    ocambaScriptTag: 'ocamba-tag',
    'kero.scriptUrl': `${OUTSIDE_PATH}/flash-bets/widget.js`,
    'kero.bannerScriptUrl': `${OUTSIDE_PATH}/flash-bets/banner.js`,
    'kero.partnerName': 'korvan',
    'kero.sportMap': Object.entries(FLASH_SPORTS)
      .map((names) => names.join(':'))
      .join('#'),
    'kero.enableDeskMultiView': 'true',
    'externalLinks.ticketBannerFrame': `${OUTSIDE_PATH}/widgets/ticket-banner`,
    vorivWidget: `${OUTSIDE_PATH}/widgets/slots`,
    rocketman_widget_url: `${OUTSIDE_PATH}/widgets/rocketman?jackpots=GSB&ccy=$ccy$`,
    alea_widget_url_1: `${OUTSIDE_PATH}/widgets/jackpot?ccy=$ccy$&operator=$instnce$`,
  },
  serverParameters: {
    ...COMMON_SETTINGS.serverParameters,
    B_USE_FAST_TRACK: ['B', true],
    ELBET_GAME_URL_CONFIGURATION: ['S', ROCKETMAN],
    ELBET_GAME_DEMOURL_CONFIGURATION: ['S', ROCKETMAN],
  },
};

/**
 * Each call with the same flag returns the same object. A change made to it at run time would be
 * seen by other callers, and a change to a common section would not reach `ALL_SETTINGS`, whose
 * entries were copied at load.
 */
export const thirdPartySettings = (isShowcase: boolean): Settings =>
  isShowcase ? ALL_SETTINGS : COMMON_SETTINGS;
