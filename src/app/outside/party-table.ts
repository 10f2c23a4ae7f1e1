/**
 * The moments at which parties are let in: every start of the feeds, which a login or a new language
 * repeats; the same on a phone alone; once the visitor has answered the cookie card; and once he agreed.
 */
export type Moment = 'start' | 'start on a phone' | 'answer' | 'consent';

interface Party {
  /** All must be set, or the party stays out. The host of a party is a setting of the deployment. */
  readonly needs: readonly `${'property' | 'parameter' | 'host'} ${string}`[];
  /** A party without a moment comes when a screen or an event asks for it. */
  readonly when?: readonly Moment[];
  /** The operations of `ScriptLoaderService` that let it in. */
  readonly load?: readonly string[];
}

/** Every outside party with a place in the page, in the order in which they are let in. */
export const PARTIES = {
  dga: {
    needs: ['parameter dgaScriptUrl', 'parameter dgaServerUrl'],
    when: ['answer'],
    load: ['loadDgaScript'],
  },
  googleTagManager: {
    needs: ['parameter googleTagIdMobile', 'host tagManager'],
    when: ['answer'],
    load: ['loadGoogleTagManager'],
  },
  metaTags: { needs: [], when: ['answer'], load: ['loadMetaTags'] },
  infobip: {
    needs: ['parameter infobipLiveChatToken', 'parameter infobipLiveChatSrc'],
    when: ['start'],
    load: ['loadInfobipLivechat'],
  },
  instana: {
    needs: ['property instanaTagId', 'host instana', 'host instanaReports'],
    when: ['start', 'answer'],
    load: ['loadInstanaScript'],
  },
  evolution: {
    needs: ['parameter evolutionIFrameScriptUrl'],
    when: ['answer'],
    load: ['loadEvolutionIFrameScript'],
  },
  oddin: { needs: ['parameter oddinIFrameScriptUrl'], when: ['start', 'answer'], load: ['loadOddinScript'] },
  midas: { needs: ['property midasPixelId', 'host midas'], when: ['start'], load: ['loadMidasPixel'] },
  twitter: { needs: ['property twitterTagsId', 'host twitter'], when: ['start'], load: ['loadTwitter'] },
  facebookPixel: {
    needs: ['property facebookPixelId', 'host facebook'],
    when: ['start', 'consent'],
    load: ['loadPixel'],
  },
  postAffiliatePro: {
    needs: ['property postaffiliateproId', 'property postaffiliateproSrc'],
    when: ['start', 'consent'],
    load: ['loadPostAffiliatePro'],
  },
  liw: { needs: ['parameter liwWidgetURL'], when: ['start'], load: ['loadLiwScript'] },
  ga4TagManager: {
    needs: ['property ga4TagManager', 'host tagManager'],
    when: ['start'],
    load: ['loadGA4TagManager'],
  },
  incode: {
    needs: ['parameter incode.scriptUrl'],
    when: ['start on a phone'],
    load: ['loadIncodeLoginScript'],
  },
  fastTrack: {
    needs: ['parameter fastTrack.brand', 'parameter fastTrack.crmScript'],
    when: ['start'],
    load: ['loadFastTrackAuthScript'],
  },
  googleTags: {
    needs: ['property googleTagsId', 'host tagManager'],
    when: ['consent'],
    load: ['loadGoogleTags'],
  },
  additionalGoogleTags: {
    needs: ['property additionalGoogleTagsId', 'host tagManager'],
    when: ['consent'],
    load: ['loadAdditionalGoogleTags'],
  },
  clickDimension: {
    needs: ['property clickDimensionTagsId', 'host clickDimension'],
    when: ['consent'],
    load: ['loadClickDimension', 'updateClickDimensionForUrl'],
  },
  zoomAnalytics: {
    needs: ['property zoomAnalyticsId', 'host zoomAnalytics'],
    when: ['consent'],
    load: ['loadZoomAnalytics'],
  },
  sportradar: {
    needs: ['property sportradarTagsId', 'host sportradarTags'],
    when: ['consent'],
    load: ['loadSportradarTags', 'loadSportradarSportMap', 'updateSportradarTags'],
  },
  truconversion: {
    needs: ['property truconversionId', 'host truconversion'],
    when: ['consent'],
    load: ['loadTruconversionScript'],
  },
  eskimi: { needs: ['property eskimiAudienceTagId'] },
  globalbet: { needs: ['parameter globalbetIFrameScriptUrl'] },
  monri: { needs: ['parameter monriComponentsScriptUrl'] },
  ocamba: { needs: ['parameter ocambaScriptTag', 'host ocamba'] },
  trafficJunky: { needs: ['property trafficJunkyId', 'host trafficJunky'] },
} as const satisfies Record<string, Party>;

export type PartyName = keyof typeof PARTIES;
