import { EXTERNAL_PATH } from './third-party-settings.ts';

/** Providers of the trackers, streams and bet builders for live matches. */
export const MEDIA_SETTINGS: Readonly<Record<string, string>> = {
  enableMatchStream: 'true',
  streamPriority: 'FC;1$Y#BRS;2$Y#IMG;3$Y#SP;4$Y',
  imgStreamBaseUrl: `${EXTERNAL_PATH}/video-stream`,
  imgStreamOperatorId: 'korvan',
  'statsPerform.scriptUrl': `${EXTERNAL_PATH}/stats-perform/player.js`,
  'statsPerform.enabledLmt': 'true',
  enable_lmt: 'true',
  lmtUrl: `${EXTERNAL_PATH}/match-tracker/classic.js?lang=$lang`,
  lmt_sports: 'B,T',
  enable_lmt3: 'true',
  lmt_url3: `${EXTERNAL_PATH}/match-tracker/plus.js`,
  lmt3_sports: 'S',
  enableLiveMatchTracker: 'true',
  lmtDisplayPriorityByProvider: 'exefeed#betradar',
  exefeedLMTbaseUrl: `${EXTERNAL_PATH}/match-tracker/frames/tracker?w=$width$&id=$externalId$&lang=$language$`,
  exefeedLMTStatBaseUrl: `${EXTERNAL_PATH}/match-tracker/frames/statistics?w=$width$&id=$externalId$&lang=$language$&bg=$backgroundc$`,
  exeBetBuilderEnabled: 'true',
  exeBetBuilderEnabledMobile: 'true',
  exeBetBuilderWithTicketURL: `${EXTERNAL_PATH}/bet-builder/combiner`,
  exeBetBuilderWithTicketMobileURL: `${EXTERNAL_PATH}/bet-builder/combiner`,
  'betGeniusMultibetWidget.enabled': 'true',
  'betGeniusMultibetWidget.url': `${EXTERNAL_PATH}/bet-builder/multibet?fixture=\${fixtureId}&culture=\${culture}`,
};
