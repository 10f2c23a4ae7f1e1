import { OUTSIDE } from '../outside/party-settings.ts';
import { outsidePage } from '../toolbar/menu-settings.ts';

/** Where an edition's players find the casino: in its own lobbies, or on one of a partner's two sites. */
export type Casino = 'every' | 'lobbies' | 'older site' | 'redesigned site';

type Texts = Readonly<Record<string, string>>;

const OLDER_SITE = { VORIV_URL: outsidePage('casino') };
const OLDER_TABLES = { provider3: 'KOR_CASINO', casinoLiveUrl: outsidePage('live-casino') };
const REDESIGNED_SITE = {
  provider3: 'KOR_CASINO',
  EASIT_URL: outsidePage('casino'),
  easitCasinoLiveUrl: outsidePage('live-casino'),
};

/** The feed of the tables in an operator's own lobby. */
const LIVE_TABLES = {
  dgaScriptUrl: `${OUTSIDE}/live-tables/feed.js`,
  dgaServerUrl: 'wss://tables.example',
  dgaCasinoID: 'korvan',
};

export const CASINO_SETTINGS: Record<Casino, { readonly properties?: Texts; readonly parameters?: Texts }> = {
  lobbies: { parameters: LIVE_TABLES },
  'older site': { properties: OLDER_SITE, parameters: OLDER_TABLES },
  'redesigned site': { parameters: REDESIGNED_SITE },
  every: { properties: OLDER_SITE, parameters: { ...LIVE_TABLES, ...OLDER_TABLES, ...REDESIGNED_SITE } },
};
