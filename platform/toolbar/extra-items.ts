/*
 * Holds a fixed list of toolbar items, built once when the module loads. Most entries are plain
 * data with a type and a caption in three languages, and `params` carries whatever a type needs in
 * addition, under keys that differ from type to type. Two entries are derived: the game's item
 * copies its ids and name from the casino's list, and the external page's route map gets one entry
 * for each supported language, all with the same route. The link to the old site is a literal
 * path, so it has to be changed by hand if that page is renamed in `EXTERNAL_PAGES`.
 */
import { GAMES } from '../casino/games.ts';
import { LANGUAGES } from '../texts/localized-text.ts';
import type { Item } from './item.ts';

/**
 * The game has to stay in `GAMES`: without it this is undefined despite the `!`, and reading its
 * name below would throw while the module loads. Its name serves as the caption in every language,
 * untranslated.
 */
const GAME = GAMES.find(({ gameId }) => gameId === 'golden_seven')!;

/**
 * One item of each type that no other toolbar contains, so that every type can be tried out. Clients open the
 * home page for types that they have no page for.
 */
export const EXTRA_ITEMS: readonly Item[] = [
  { type: 'BETTING_UPCOMING_MATCHES', caption: { sr: 'Uskoro', en: 'Upcoming', mk: 'Наскоро' } },
  { type: 'BETTING_TOP_MATCHES', caption: { sr: 'Top mečevi', en: 'Top matches', mk: 'Топ натпревари' } },
  { type: 'BETTING_BONUS_MATCHES', caption: { sr: 'Bonus tip', en: 'Bonus pick', mk: 'Бонус тип' } },
  { type: 'TIMEOFFER', caption: { sr: 'Vremenska ponuda', en: 'By time', mk: 'Временска понуда' } },
  { type: 'EXPRESS_TICKET', caption: { sr: 'Ekspres tiketi', en: 'Express tickets', mk: 'Експрес тикети' } },
  { type: 'LOBBY_HOME', caption: { sr: 'Sve igre', en: 'All games', mk: 'Сите игри' } },
  {
    type: 'GAME',
    caption: { sr: GAME.gameName, en: GAME.gameName, mk: GAME.gameName },
    params: { GAME_ID: GAME.gameId, PROVIDER: GAME.provider, GID: GAME.gid },
    iconId: '104',
  },
  {
    type: 'POKER',
    caption: { sr: 'Poker', en: 'Poker', mk: 'Покер' },
    params: { POKER_ID: 'pinpoker' },
  },
  { type: 'TOURNAMENTS', caption: { sr: 'Turniri', en: 'Tournaments', mk: 'Турнири' } },
  {
    type: 'TOURNAMENT',
    caption: { sr: 'Zimski turnir', en: 'Winter tournament', mk: 'Зимски турнир' },
    params: { TOURNAMENT_ID: 12 },
  },
  { type: 'PROMO', caption: { sr: 'Promocije', en: 'Promotions', mk: 'Промоции' } },
  {
    type: 'PROMO_URL',
    caption: { sr: 'Uskoro novo', en: 'Coming soon', mk: 'Наскоро ново' },
    params: { PROMO_URL: '/coming-soon', TARGET_PROMO: 'forward' },
  },
  { type: 'CUP_CENTER', caption: { sr: 'Kup centar', en: 'Cup centre', mk: 'Куп центар' }, iconId: '105' },
  { type: 'HOME', caption: { sr: 'Početna', en: 'Home', mk: 'Почетна' } },
  { type: 'ODDIN', caption: { sr: 'E-sport', en: 'Esports', mk: 'Е-спорт' } },
  { type: 'FANTASY', caption: { sr: 'Fantazi', en: 'Fantasy', mk: 'Фантази' } },
  {
    type: 'LINK',
    caption: { sr: 'Stari sajt', en: 'The old site', mk: 'Старата страница' },
    params: { LINK_URL: '/external/pages/old-site', OPEN_EXTERNALY: 1 },
  },
  {
    type: 'EXTERNAL_PAGE',
    caption: { sr: 'Partneri', en: 'Partners', mk: 'Партнери' },
    params: {
      EXTERNAL_PAGE_TYPE: 'iframe',
      ROUTE_MAP: Object.fromEntries(LANGUAGES.map((language) => [language, { route: 'partners' }])),
    },
  },
];
