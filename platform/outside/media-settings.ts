import { OUTSIDE } from './party-settings.ts';

/** Providers of the trackers, streams and bet builders for live matches. */
export const MEDIA_SETTINGS: Readonly<Record<string, string>> = {
  enableMatchStream: 'true',
  streamPriority: 'FC;1$Y#BRS;2$Y#IMG;3$Y#SP;4$Y',
  imgStreamBaseUrl: `${OUTSIDE}/film`,
  imgStreamOperatorId: 'korvan',
  'statsPerform.scriptUrl': `${OUTSIDE}/stats-perform/player.js`,
  'statsPerform.enabledLmt': 'true',
  enable_lmt: 'true',
  lmtUrl: `${OUTSIDE}/match-tracker/classic.js?lang=$lang`,
  lmt_sports: 'B,T',
  enable_lmt3: 'true',
  lmt_url3: `${OUTSIDE}/match-tracker/plus.js`,
  lmt3_sports: 'S',
  enableLiveMatchTracker: 'true',
  lmtDisplayPriorityByProvider: 'exefeed#betradar',
  exefeedLMTbaseUrl: `${OUTSIDE}/match-tracker/frames/tracker?w=$width$&id=$externalId$&lang=$language$`,
  exefeedLMTStatBaseUrl: `${OUTSIDE}/match-tracker/frames/statistics?w=$width$&id=$externalId$&lang=$language$&bg=$backgroundc$`,
  exeBetBuilderEnabled: 'true',
  exeBetBuilderEnabledMobile: 'true',
  exeBetBuilderWithTicketURL: `${OUTSIDE}/bet-builder/combiner`,
  exeBetBuilderWithTicketMobileURL: `${OUTSIDE}/bet-builder/combiner`,
  'betGeniusMultibetWidget.enabled': 'true',
  'betGeniusMultibetWidget.url': `${OUTSIDE}/bet-builder/multibet?fixture=\${fixtureId}&culture=\${culture}`,
};
