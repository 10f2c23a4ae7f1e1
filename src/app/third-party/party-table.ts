/*
 * Ties each third party to the settings that it requires and to the import that brings in its
 * code. Nothing runs when the tables are read: `load` and `file` are functions, so a chunk is
 * requested when one of them is called. A row of `AUTO_LOADED` also names its triggers and
 * resolves with one function, which then gets the context. A row of `ON_DEMAND` has no trigger and
 * resolves with the whole module, from which the caller picks a function. Some parties are in both
 * tables, with separate requirements.
 */
import type { RequiredSettings, ContextWith } from './party-context';

/**
 * When third parties are loaded:
 * - `start`: each time the feeds start, which a login or a language change repeats
 * - `start on a phone`: the same, but only on phones
 * - `answer`: when the visitor has answered the cookie banner
 * - `consent`: when the visitor has agreed to cookies
 */
export type LoadTrigger = 'start' | 'start on a phone' | 'answer' | 'consent';

/** Makes the compiler check that a row has every setting that its function uses. */
const party = <Name extends string>(row: {
  /**
   * The keys are what the function reads from its context, and the values are the names of the
   * settings. With `{ id: 'midasPixelId' }`, the function reads `context.id` and never sees the
   * name of the setting.
   */
  readonly needs: RequiredSettings<Name>;
  /**
   * With two triggers, or with one that repeats, the function can run more than once on the same
   * page, so it has to tolerate that.
   */
  readonly when: readonly LoadTrigger[];
  /**
   * `NoInfer` leaves `needs` as the one source of `Name`. A function that reads `context.host`
   * therefore doesn't compile in a row whose `needs` has no `host`.
   */
  readonly load: () => Promise<(context: ContextWith<NoInfer<Name>>) => unknown>;
}) => row;

/** Third parties that are loaded automatically, each as its own chunk. */
export const AUTO_LOADED = {
  allSecure: party({
    needs: { address: 'allSecure.paymentJsScript' },
    when: ['start'],
    // Resolves with the function without calling it. A later call gets the same module again,
    // because an import is evaluated once.
    load: async () => (await import('./parties/all-secure')).loadAllSecure,
  }),
  dga: party({
    needs: { address: 'dgaScriptUrl', server: 'dgaServerUrl' },
    when: ['answer'],
    load: async () => (await import('./parties/dga')).loadDgaScript,
  }),
  googleTagManager: party({
    needs: { id: 'googleTagIdMobile', host: 'thirdPartyHost.tagManager' },
    when: ['answer'],
    // Four rows take their function from this module. They differ in the setting for the id and in
    // the export, so a client can have several of them at the same time.
    load: async () => (await import('./parties/google-tags')).loadGoogleTagManager,
  }),
  metaTags: party({
    needs: {},
    when: ['answer'],
    // With no required settings, nothing can hold this party back, so its function runs on
    // `answer` for every client and can count on nothing beyond the plain `PartyContext`.
    load: async () => (await import('./parties/meta-tags')).loadMetaTags,
  }),
  infobip: party({
    needs: { token: 'infobipLiveChatToken', address: 'infobipLiveChatSrc' },
    when: ['start'],
    load: async () => (await import('./parties/infobip')).loadInfobipLivechat,
  }),
  sprinklr: party({
    needs: { enabled: 'sprinklr.enabled', host: 'thirdPartyHost.sprinklr' },
    when: ['start'],
    load: async () => (await import('./parties/sprinklr')).loadSprinklr,
  }),
  instana: party({
    needs: { id: 'instanaTagId', host: 'thirdPartyHost.instana', reports: 'thirdPartyHost.instanaReports' },
    when: ['start', 'answer'],
    // Runs on repeated starts and again on the answer. The set-up must happen once, while a user
    // who has changed since the last run must still be sent.
    load: async () => (await import('./parties/instana')).loadInstanaScript,
  }),
  evolution: party({
    needs: { address: 'evolutionIFrameScriptUrl' },
    when: ['answer'],
    load: async () => (await import('./parties/evolution')).loadEvolutionIFrameScript,
  }),
  oddin: party({
    needs: { address: 'oddinIFrameScriptUrl' },
    when: ['start', 'answer'],
    load: async () => (await import('./parties/oddin')).loadOddinScript,
  }),
  midas: party({
    needs: { id: 'midasPixelId', host: 'thirdPartyHost.midas' },
    when: ['start'],
    load: async () => (await import('./parties/midas')).loadMidasPixel,
  }),
  twitter: party({
    needs: { id: 'twitterTagsId', host: 'thirdPartyHost.twitter' },
    when: ['start'],
    load: async () => (await import('./parties/twitter')).loadTwitter,
  }),
  facebookPixel: party({
    needs: { id: 'facebookPixelId', host: 'thirdPartyHost.facebook' },
    when: ['start', 'consent'],
    // Both triggers can be under way at the same moment, and the page view must still be counted
    // once.
    load: async () => (await import('./parties/facebook-pixel')).loadPixel,
  }),
  postAffiliatePro: party({
    needs: { id: 'postaffiliateproId', address: 'postaffiliateproSrc' },
    when: ['start', 'consent'],
    load: async () => (await import('./parties/post-affiliate-pro')).loadPostAffiliatePro,
  }),
  liw: party({
    needs: { address: 'liwWidgetURL' },
    when: ['start'],
    load: async () => (await import('./parties/liw')).loadLiwScript,
  }),
  ga4TagManager: party({
    needs: { id: 'ga4TagManager', host: 'thirdPartyHost.tagManager' },
    when: ['start'],
    load: async () => (await import('./parties/google-tags')).loadGA4TagManager,
  }),
  incode: party({
    needs: { address: 'incode.scriptUrl' },
    when: ['start on a phone'],
    load: async () => (await import('./parties/incode')).loadIncodeLoginScript,
  }),
  fastTrack: party({
    needs: { brand: 'fastTrack.brand', address: 'fastTrack.crmScript' },
    when: ['start'],
    load: async () => (await import('./parties/fast-track')).loadFastTrackAuthScript,
  }),
  googleTags: party({
    needs: { id: 'googleTagsId', host: 'thirdPartyHost.tagManager' },
    when: ['consent'],
    load: async () => (await import('./parties/google-tags')).loadGoogleTags,
  }),
  additionalGoogleTags: party({
    needs: { id: 'additionalGoogleTagsId', host: 'thirdPartyHost.tagManager' },
    when: ['consent'],
    load: async () => (await import('./parties/google-tags')).loadAdditionalGoogleTags,
  }),
  clickDimension: party({
    needs: { id: 'clickDimensionTagsId', host: 'thirdPartyHost.clickDimension' },
    when: ['consent'],
    // Needs the host because it adds the vendor's script. The row in `ON_DEMAND` does without it.
    load: async () => (await import('./parties/click-dimension')).loadClickDimension,
  }),
  zoomAnalytics: party({
    needs: { id: 'zoomAnalyticsId', host: 'thirdPartyHost.zoomAnalytics' },
    when: ['consent'],
    load: async () => (await import('./parties/zoom-analytics')).loadZoomAnalytics,
  }),
  sportradar: party({
    needs: { id: 'sportradarTagsId', host: 'thirdPartyHost.sportradarTags' },
    when: ['consent'],
    load: async () => (await import('./parties/sportradar')).loadSportradarTags,
  }),
  truconversion: party({
    needs: { id: 'truconversionId', host: 'thirdPartyHost.truconversion' },
    when: ['consent'],
    load: async () => (await import('./parties/truconversion')).loadTruconversionScript,
  }),
};

/** A third party's file and the settings that it requires. If one is not set, the file is not even downloaded. */
export interface OnDemandParty<Name extends string, Module> {
  readonly needs: RequiredSettings<Name>;
  /**
   * The type of the module is kept, so calls to its exports are still checked by the compiler.
   */
  readonly file: () => Promise<Module>;
}

/** Third parties that are called when something happens, each with its file and the settings that enable it. */
export const ON_DEMAND = {
  audience: { needs: { id: 'eskimiAudienceTagId' }, file: () => import('./parties/eskimi') },
  clickDimension: { needs: { id: 'clickDimensionTagsId' }, file: () => import('./parties/click-dimension') },
  conversation: { needs: { id: 'conversationTagId' }, file: () => import('./parties/eskimi') },
  dga: {
    needs: { address: 'dgaScriptUrl', server: 'dgaServerUrl' },
    // The same file as in `AUTO_LOADED`, so both ways in share one module instance and whatever
    // state it holds.
    file: () => import('./parties/dga'),
  },
  facebook: { needs: { manager: 'ga4TagManager' }, file: () => import('./parties/facebook-pixel') },
  fastTrack: { needs: { brand: 'fastTrack.brand' }, file: () => import('./parties/fast-track') },
  globalbet: { needs: { address: 'globalbetIFrameScriptUrl' }, file: () => import('./parties/globalbet') },
  google: { needs: { id: 'googleTagsId' }, file: () => import('./parties/google-tags') },
  incode: { needs: { address: 'incode.scriptUrl' }, file: () => import('./parties/incode') },
  liw: { needs: { address: 'liwWidgetURL' }, file: () => import('./parties/liw') },
  monri: { needs: { address: 'monriComponentsScriptUrl' }, file: () => import('./parties/monri') },
  ocamba: {
    needs: { tag: 'ocambaScriptTag', host: 'thirdPartyHost.ocamba' },
    // This party has no row in `AUTO_LOADED`, so no trigger loads it.
    file: () => import('./parties/ocamba'),
  },
  oddin: { needs: { address: 'oddinIFrameScriptUrl' }, file: () => import('./parties/oddin') },
  seon: { needs: { address: 'seonScriptUrl' }, file: () => import('./parties/seon') },
  sportradar: { needs: { id: 'sportradarTagsId' }, file: () => import('./parties/sportradar') },
  sprinklr: { needs: { enabled: 'sprinklr.enabled' }, file: () => import('./parties/sprinklr') },
  trafficJunky: {
    needs: { id: 'trafficJunkyId', host: 'thirdPartyHost.trafficJunky' },
    file: () => import('./parties/traffic-junky'),
  },
  twitter: {
    needs: { id: 'twitterTagsId', host: 'thirdPartyHost.twitterConversions' },
    // The host is a different setting from the one in `AUTO_LOADED`, so a client can have the
    // automatic script without the conversions, or the reverse.
    file: () => import('./parties/twitter'),
  },
};
