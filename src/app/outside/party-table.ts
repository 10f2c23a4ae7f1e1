import type { Needs, With } from './outside-party';

/**
 * The moments at which parties are let in: every start of the feeds, which a login or a new language
 * repeats; the same on a phone alone; once the visitor has answered the cookie card; and once he agreed.
 */
export type Moment = 'start' | 'start on a phone' | 'answer' | 'consent';

/** Ties the settings of a row to the function that gets them. */
const party = <Name extends string>(row: {
  readonly needs: Needs<Name>;
  readonly when: readonly Moment[];
  readonly load: () => Promise<(around: With<NoInfer<Name>>) => unknown>;
}) => row;

/** The outside parties that come by themselves, each as a download of its own. */
export const PARTIES = {
  allSecure: party({
    needs: { address: 'allSecure.paymentJsScript' },
    when: ['start'],
    load: async () => (await import('./parties/all-secure')).loadAllSecure,
  }),
  dga: party({
    needs: { address: 'dgaScriptUrl', server: 'dgaServerUrl' },
    when: ['answer'],
    load: async () => (await import('./parties/dga')).loadDgaScript,
  }),
  googleTagManager: party({
    needs: { id: 'googleTagIdMobile', host: 'outsideHost.tagManager' },
    when: ['answer'],
    load: async () => (await import('./parties/google-tags')).loadGoogleTagManager,
  }),
  metaTags: party({
    needs: {},
    when: ['answer'],
    load: async () => (await import('./parties/meta-tags')).loadMetaTags,
  }),
  infobip: party({
    needs: { token: 'infobipLiveChatToken', address: 'infobipLiveChatSrc' },
    when: ['start'],
    load: async () => (await import('./parties/infobip')).loadInfobipLivechat,
  }),
  sprinklr: party({
    needs: { enabled: 'sprinklr.enabled', host: 'outsideHost.sprinklr' },
    when: ['start'],
    load: async () => (await import('./parties/sprinklr')).loadSprinklr,
  }),
  instana: party({
    needs: { id: 'instanaTagId', host: 'outsideHost.instana', reports: 'outsideHost.instanaReports' },
    when: ['start', 'answer'],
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
    needs: { id: 'midasPixelId', host: 'outsideHost.midas' },
    when: ['start'],
    load: async () => (await import('./parties/midas')).loadMidasPixel,
  }),
  twitter: party({
    needs: { id: 'twitterTagsId', host: 'outsideHost.twitter' },
    when: ['start'],
    load: async () => (await import('./parties/twitter')).loadTwitter,
  }),
  facebookPixel: party({
    needs: { id: 'facebookPixelId', host: 'outsideHost.facebook' },
    when: ['start', 'consent'],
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
    needs: { id: 'ga4TagManager', host: 'outsideHost.tagManager' },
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
    needs: { id: 'googleTagsId', host: 'outsideHost.tagManager' },
    when: ['consent'],
    load: async () => (await import('./parties/google-tags')).loadGoogleTags,
  }),
  additionalGoogleTags: party({
    needs: { id: 'additionalGoogleTagsId', host: 'outsideHost.tagManager' },
    when: ['consent'],
    load: async () => (await import('./parties/google-tags')).loadAdditionalGoogleTags,
  }),
  clickDimension: party({
    needs: { id: 'clickDimensionTagsId', host: 'outsideHost.clickDimension' },
    when: ['consent'],
    load: async () => (await import('./parties/click-dimension')).loadClickDimension,
  }),
  zoomAnalytics: party({
    needs: { id: 'zoomAnalyticsId', host: 'outsideHost.zoomAnalytics' },
    when: ['consent'],
    load: async () => (await import('./parties/zoom-analytics')).loadZoomAnalytics,
  }),
  sportradar: party({
    needs: { id: 'sportradarTagsId', host: 'outsideHost.sportradarTags' },
    when: ['consent'],
    load: async () => (await import('./parties/sportradar')).loadSportradarTags,
  }),
  truconversion: party({
    needs: { id: 'truconversionId', host: 'outsideHost.truconversion' },
    when: ['consent'],
    load: async () => (await import('./parties/truconversion')).loadTruconversionScript,
  }),
};

/** A party's file, and the settings without which it is neither told anything nor downloaded. */
export interface Told<Name extends string, File> {
  readonly needs: Needs<Name>;
  readonly file: () => Promise<File>;
}

/** What parties are told, or asked for, as it happens: the settings that switch it on, and the file that does it. */
export const TOLD = {
  audience: { needs: { id: 'eskimiAudienceTagId' }, file: () => import('./parties/eskimi') },
  clickDimension: { needs: { id: 'clickDimensionTagsId' }, file: () => import('./parties/click-dimension') },
  conversation: { needs: { id: 'conversationTagId' }, file: () => import('./parties/eskimi') },
  dga: {
    needs: { address: 'dgaScriptUrl', server: 'dgaServerUrl' },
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
    needs: { tag: 'ocambaScriptTag', host: 'outsideHost.ocamba' },
    file: () => import('./parties/ocamba'),
  },
  oddin: { needs: { address: 'oddinIFrameScriptUrl' }, file: () => import('./parties/oddin') },
  seon: { needs: { address: 'seonScriptUrl' }, file: () => import('./parties/seon') },
  sportradar: { needs: { id: 'sportradarTagsId' }, file: () => import('./parties/sportradar') },
  sprinklr: { needs: { enabled: 'sprinklr.enabled' }, file: () => import('./parties/sprinklr') },
  trafficJunky: {
    needs: { id: 'trafficJunkyId', host: 'outsideHost.trafficJunky' },
    file: () => import('./parties/traffic-junky'),
  },
  twitter: {
    needs: { id: 'twitterTagsId', host: 'outsideHost.twitterConversions' },
    file: () => import('./parties/twitter'),
  },
};
