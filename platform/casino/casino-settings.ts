import type { Casino } from '../editions/edition.ts';
import { EXTERNAL_PATH } from '../third-party/third-party-settings.ts';
import { PROVIDER_JACKPOT_SETTINGS } from './provider-jackpots.ts';
import { PLAY_SETTINGS } from './play/play-settings.ts';
import { QUERY_SETTINGS } from './play/query-launches.ts';
import { POKER_SETTINGS } from './poker/poker-settings.ts';

type Texts = Readonly<Record<string, string>>;

/** Script that adjusts the iframes of virtual games to the height of their content. */
const FRAME_RESIZER = { luckySixIFrameResizerUrl: `${EXTERNAL_PATH}/frame-resizer/host.js` };

const site = (name: string) => `${EXTERNAL_PATH}/casinos/${name}`;
const OLDER_SITE = { VORIV_URL: site('voriv/slots') };
const OLDER_TABLES = { provider3: 'KOR_CASINO', casinoLiveUrl: site('voriv/live') };
const REDESIGNED_SITE = { EASIT_URL: site('easit/slots') };
const REDESIGNED_TABLES = { provider3: 'KOR_CASINO', easitCasinoLiveUrl: site('easit/live') };

/** For operators with their own lobbies: their games, and the feed for the live tables. */
const OWN_LOBBIES = {
  ...PLAY_SETTINGS,
  ...QUERY_SETTINGS,
  ...PROVIDER_JACKPOT_SETTINGS,
  dgaScriptUrl: `${EXTERNAL_PATH}/live-tables/feed.js`,
  dgaServerUrl: 'wss://tables.example',
  dgaCasinoID: 'korvan',
};

export const CASINO_SETTINGS: Record<Casino, { readonly properties?: Texts; readonly parameters?: Texts }> = {
  lobbies: { properties: FRAME_RESIZER, parameters: OWN_LOBBIES },
  'older site': { properties: OLDER_SITE, parameters: OLDER_TABLES },
  'redesigned site': { properties: REDESIGNED_SITE, parameters: REDESIGNED_TABLES },
  every: {
    properties: {
      ...FRAME_RESIZER,
      ...OLDER_SITE,
      ...REDESIGNED_SITE,
      ...POKER_SETTINGS.properties,
    },
    parameters: { ...OWN_LOBBIES, ...OLDER_TABLES, ...REDESIGNED_TABLES, ...POKER_SETTINGS.parameters },
  },
};
