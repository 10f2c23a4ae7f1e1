import { FLASH_SPORTS } from './flash-bets/flash-events.ts';
import { OTHER_SITE } from './other-site.ts';

interface Settings {
  readonly properties: Readonly<Record<string, string>>;
  readonly instanceParameters: Readonly<Record<string, string>>;
  readonly serverParameters: Readonly<Record<string, readonly [type: string, value: unknown]>>;
}

/** Path of the stand-ins for third-party services. */
export const EXTERNAL_PATH = '/external';

/** Services that most operators use: analytics, one advertiser, affiliates, monitoring and a chat. */
const COMMON_SETTINGS: Settings = {
  properties: {
    'statsPerform.allowedScripts': `${EXTERNAL_PATH}/stats-perform/player.js`,
    'thirdPartyHost.tagManager': `${EXTERNAL_PATH}/tag-manager`,
    'thirdPartyHost.facebook': `${EXTERNAL_PATH}/facebook`,
    'thirdPartyHost.facebookPixel': `${EXTERNAL_PATH}/facebook`,
    'thirdPartyHost.instana': `${EXTERNAL_PATH}/instana`,
    'thirdPartyHost.instanaReports': `${EXTERNAL_PATH}/instana`,
    'thirdPartyHost.sportradarTags': `${EXTERNAL_PATH}/sportradar`,
    'thirdPartyHost.captcha': `${EXTERNAL_PATH}/captcha`,
    'thirdPartyHost.maps': `${EXTERNAL_PATH}/maps`,
    'googleMaps.apiKey': 'maps-key',
    'thirdPartyTag.googleTags.registration': 'step-1',
    'thirdPartyTag.googleTags.confirmedRegistration': 'step-2',
    'thirdPartyTag.googleTags.activation': 'activated',
    'thirdPartyTag.googleTags.deposit': 'deposit',
    ga4TagManager: 'GTM-KORVAN',
    googleTagsId: 'AW-1000',
    facebookPixelId: '2000',
    instanaTagId: 'monitoring-key',
    sportradarTagsId: '3000',
    sportradarTagsEvents: 'casino.betslip,betting.betslip,track.betting.betPlaced',
    postaffiliateproId: 'pap_x2s6df8d',
    postaffiliateproSrc: `${EXTERNAL_PATH}/affiliates/tracker.js`,
    postaffiliateproAdvertiserPostback: `${EXTERNAL_PATH}/affiliates/postback?uid={uid}&order={order_id}`,
  },
  instanceParameters: {
    'snap_odds.scriptUrl': `${EXTERNAL_PATH}/odds-scanner/scanner.js`,
    'snap_odds.stylesheetUrl': `${EXTERNAL_PATH}/odds-scanner/scanner.css`,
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
    infobipLiveChatSrc: `${EXTERNAL_PATH}/chat/widget.js`,
  },
  serverParameters: {
    POST_AFFILIATE_PRO_ACTION_CODES_TOKEN: ['S', 'Registration@REG1#Deposit@DEP1'],
    VUDO_ENABLE_SNAP_ODDS: ['B', true],
  },
};

const ROCKETMAN = `rocketman@${OTHER_SITE}${EXTERNAL_PATH}/games/ELBET/rocketman/index.html`;

/** The services above, and all others. */
const ALL_SETTINGS: Settings = {
  properties: {
    ...COMMON_SETTINGS.properties,
    'thirdPartyHost.twitter': `${EXTERNAL_PATH}/twitter`,
    'thirdPartyHost.twitterConversions': `${EXTERNAL_PATH}/twitter`,
    'thirdPartyHost.twitterAnalytics': `${EXTERNAL_PATH}/twitter`,
    'thirdPartyHost.twitterShort': `${EXTERNAL_PATH}/twitter`,
    'thirdPartyHost.midas': `${EXTERNAL_PATH}/midas`,
    'thirdPartyHost.trafficJunky': `${EXTERNAL_PATH}/traffic-junky`,
    'thirdPartyHost.zoomAnalytics': `${EXTERNAL_PATH}/zoom-analytics`,
    'thirdPartyHost.clickDimension': `${EXTERNAL_PATH}/click-dimension`,
    'thirdPartyHost.truconversion': `${EXTERNAL_PATH}/truconversion`,
    'thirdPartyHost.eskimi': `${EXTERNAL_PATH}/eskimi`,
    'thirdPartyHost.ocamba': `${EXTERNAL_PATH}/ocamba`,
    'thirdPartyHost.sprinklr': `${EXTERNAL_PATH}/support`,
    'thirdPartyTag.twitter.registration': 'registered',
    'thirdPartyTag.twitter.deposit': 'deposited',
    'thirdPartyTag.trafficJunky.account': '4000',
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
    'fastTrack.crmScript': `${EXTERNAL_PATH}/crm/crm.js`,
    'fastTrack.contactEmail': 'podrska@korvan.example',
    enableFastTrackRichInbox: 'true',
    oddinIFrameScriptUrl: `${EXTERNAL_PATH}/esports/frame.js`,
    oddinIFrameBaseUrl: `${EXTERNAL_PATH}/esports/site`,
    oddinIFrameBrandToken: 'korvan',
    evolutionIFrameScriptUrl: `${EXTERNAL_PATH}/casino/frame.js`,
    globalbetIFrameScriptUrl: `${EXTERNAL_PATH}/casino/virtual-sports.js`,
    ocambaScriptTag: 'ocamba-tag',
    'kero.scriptUrl': `${EXTERNAL_PATH}/flash-bets/widget.js`,
    'kero.bannerScriptUrl': `${EXTERNAL_PATH}/flash-bets/banner.js`,
    'kero.partnerName': 'korvan',
    'kero.sportMap': Object.entries(FLASH_SPORTS)
      .map((names) => names.join(':'))
      .join('#'),
    'kero.enableDeskMultiView': 'true',
    'externalLinks.ticketBannerFrame': `${EXTERNAL_PATH}/widgets/ticket-banner`,
    vorivWidget: `${EXTERNAL_PATH}/widgets/slots`,
    rocketman_widget_url: `${EXTERNAL_PATH}/widgets/rocketman?jackpots=GSB&ccy=$ccy$`,
    alea_widget_url_1: `${EXTERNAL_PATH}/widgets/jackpot?ccy=$ccy$&operator=$instnce$`,
  },
  serverParameters: {
    ...COMMON_SETTINGS.serverParameters,
    B_USE_FAST_TRACK: ['B', true],
    ELBET_GAME_URL_CONFIGURATION: ['S', ROCKETMAN],
    ELBET_GAME_DEMOURL_CONFIGURATION: ['S', ROCKETMAN],
  },
};

export const thirdPartySettings = (isShowcase: boolean): Settings =>
  isShowcase ? ALL_SETTINGS : COMMON_SETTINGS;
