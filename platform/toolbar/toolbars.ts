import { LEAGUES, groupIdOf } from '../offer/leagues.ts';
import { lobbyOf } from '../casino/lobbies.ts';
import type { Edition } from '../editions/edition.ts';
import { SPORTS } from '../offer/sports.ts';
import { type LocalizedText, translate } from '../texts/localized-text.ts';
import { EXTRA_ITEMS } from './extra-items.ts';
import type { Item } from './item.ts';

const sport = (code: string): Item => ({
  type: 'SPORT',
  caption: SPORTS.find((known) => known.code === code)!.name,
  params: { SPORT_ID: code },
});

/** Creates an item for the first league of a country. */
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

const casino = (caption: LocalizedText): Item => ({
  type: 'LOBBY',
  caption,
  params: { LOBBY_CODE: 'casino' },
});

/** Creates an item for a room of the edition's lobby. */
const room = (code: string, caption: LocalizedText): Item => ({
  type: 'ROOM',
  caption,
  params: { ROOM_CODE: code },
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
const CONTEST: Item = {
  type: 'CONTEST',
  caption: { sr: 'Nagradna igra', en: 'Prize contest', mk: 'Наградна игра' },
};
const SLOTS = casino({ sr: 'Slot', en: 'Slots', mk: 'Слот' });
const CASINO = casino({ sr: 'Kazino', en: 'Casino', mk: 'Казино' });
const LIVE_CASINO = room('tables', { sr: 'Kazino uživo', en: 'Live casino', mk: 'Казино во живо' });
const VIRTUAL = room('virtual', { sr: 'Virtuelne igre', en: 'Virtual games', mk: 'Виртуелни игри' });

const LOTTO = room('draws', { sr: 'Loto', en: 'Lotto', mk: 'Лото' });
const VIRTUAL_SPORTS = room('football', {
  sr: 'Virtuelni sportovi',
  en: 'Virtual sports',
  mk: 'Виртуелни спортови',
});

/** All toolbars and menus, by the name in the client's request. */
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
  ToolbarConfigForDesktop: [SLOTS, LIVE_CASINO, LOTTO, VIRTUAL_SPORTS, CONTEST],
  SideMenuConfigForMobileApp: [
    { ...sport('S'), iconId: '101' },
    { ...league('S', 'ENG'), iconId: '105' },
    { ...VIRTUAL_SPORTS, iconId: '102' },
    { ...LOTTO, iconId: '104' },
    { ...CONTEST, iconId: '106' },
  ],
  CasinoToolbarConfigForMobileApp: [CASINO, LIVE_CASINO, VIRTUAL],
  ToolbarConfigForKiosk: [PREMATCH, LIVE, RESULTS, TICKET_STATUS],
  NavMenuConfigForMobile: [PREMATCH, LIVE, CASINO],
  NavMenuConfigForDesktop: [PREMATCH, LIVE, CASINO, RESULTS],
  VudoLandingHomeConfig: [LIVE, PREMATCH, VIRTUAL, CASINO],
};

export const TOOLBAR_NAMES = Object.keys(TOOLBARS);

/** Toolbars to which a showcase adds all further types of items. */
const SHOWCASE_TOOLBARS = ['ToolbarConfigForDesktop', 'SideMenuConfigForMobileApp'];

/** Returns the items of a toolbar, without lobbies and rooms that the edition doesn't have. */
export function toolbar(name: string, language: string, edition: Edition) {
  const { code, rooms } = lobbyOf(edition);
  const isAvailable = ({ type, params }: Item) => {
    if (type === 'ROOM') return rooms.some((room) => room.code === params!['ROOM_CODE']);
    if (type === 'LOBBY') return params!['LOBBY_CODE'] === code;
    return true;
  };
  const items = [
    ...TOOLBARS[name]!,
    ...(edition.isShowcase && SHOWCASE_TOOLBARS.includes(name) ? EXTRA_ITEMS : []),
  ];
  return items.filter(isAvailable).map(({ type, caption, params, iconId }) => ({
    type,
    params: type === 'ROOM' ? { ...params, ROOM_LOBBY_CODE: code } : (params ?? {}),
    caption: translate(caption, language),
    shortCaption: null,
    iconId: iconId ?? null,
    label: null,
  }));
}
