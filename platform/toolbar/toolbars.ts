import { LEAGUES, groupIdOf } from '../offer/leagues.ts';
import { SPORTS } from '../offer/sports.ts';
import { type Names, nameIn } from '../texts/names.ts';

/** An item as an editor has put it into a toolbar. */
interface Item {
  readonly type: string;
  readonly caption: Names;
  readonly params?: Readonly<Record<string, string | number>>;
}

const sport = (code: string): Item => ({
  type: 'SPORT',
  caption: SPORTS.find((known) => known.code === code)!.name,
  params: { SPORT_ID: code },
});

/** The first league of a country. */
const league = (sport: string, country: string): Item => {
  const found = LEAGUES.find((known) => known.sport === sport && known.country.code === country)!;
  return {
    type: 'LEAGUE',
    caption: found.fullName,
    params: {
      LEAGUE_ID: found.id,
      LEAGUE_CODE: String(found.id),
      LEAGUE_SPORT: sport,
      GROUP_ID: groupIdOf(found.country),
    },
  };
};

const lobby = (code: string, caption: Names): Item => ({
  type: 'LOBBY',
  caption,
  params: { LOBBY_CODE: code },
});

const PREMATCH: Item = {
  type: 'BETTING_PREMATCH',
  caption: { sr: 'Klađenje', en: 'Betting', mk: 'Обложување' },
};
const LIVE: Item = { type: 'BETTING_LIVE', caption: { sr: 'Uživo', en: 'Live', mk: 'Во живо' } };
const RESULTS: Item = { type: 'RESULTS', caption: { sr: 'Rezultati', en: 'Results', mk: 'Резултати' } };
const TICKET_STATUS: Item = {
  type: 'TICKET_STATUS',
  caption: { sr: 'Provera tiketa', en: 'Check a ticket', mk: 'Проверка на тикет' },
};
const CONTEST: Item = { type: 'CONTEST', caption: { sr: 'Takmičenje', en: 'Contest', mk: 'Натпревар' } };
const POKER: Item = {
  type: 'POKER',
  caption: { sr: 'Poker', en: 'Poker', mk: 'Покер' },
  params: { POKER_ID: 'pinpoker' },
};
const CASINO = lobby('casino', { sr: 'Kazino', en: 'Casino', mk: 'Казино' });
const LIVE_CASINO = lobby('live-casino', { sr: 'Kazino uživo', en: 'Live casino', mk: 'Казино во живо' });
const VIRTUAL = lobby('virtual', { sr: 'Virtuelne igre', en: 'Virtual games', mk: 'Виртуелни игри' });

/** Every toolbar and menu, under the name by which a client asks for it. */
const TOOLBARS: Readonly<Record<string, readonly Item[]>> = {
  ToolbarConfigForMobileApp: [
    PREMATCH,
    LIVE,
    sport('S'),
    league('S', 'ENG'),
    sport('B'),
    sport('T'),
    VIRTUAL,
    CASINO,
  ],
  ToolbarConfigForDesktop: [PREMATCH, LIVE, VIRTUAL, CASINO, LIVE_CASINO, POKER, RESULTS, CONTEST],
  SideMenuConfigForMobileApp: [
    PREMATCH,
    LIVE,
    sport('S'),
    league('S', 'ENG'),
    league('S', 'ESP'),
    sport('B'),
    sport('T'),
    VIRTUAL,
    CASINO,
    LIVE_CASINO,
    POKER,
    RESULTS,
    TICKET_STATUS,
    CONTEST,
  ],
  CasinoToolbarConfigForMobileApp: [CASINO, LIVE_CASINO, VIRTUAL, POKER],
  NavMenuConfigForMobile: [PREMATCH, LIVE, CASINO],
  NavMenuConfigForDesktop: [PREMATCH, LIVE, CASINO, RESULTS],
  VudoLandingHomeConfig: [LIVE, PREMATCH, VIRTUAL, CASINO],
};

export const TOOLBAR_NAMES = Object.keys(TOOLBARS);

export function toolbar(name: string, language: string) {
  return TOOLBARS[name]!.map(({ type, caption, params }) => ({
    type,
    params: params ?? {},
    caption: nameIn(caption, language),
    shortCaption: null,
    iconId: null,
    label: null,
  }));
}
