import type { LocalizedText } from './localized-text.ts';

/** Titles and texts by page, for the browser tab and search engines. "$n" stands for the name of the game. */
export const PAGE_TEXTS: Readonly<Record<string, LocalizedText>> = {
  'title.sufix': { sr: ' | Korvan', en: ' | Korvan', mk: ' | Korvan' },
  'home.title': {
    sr: 'Sportsko klađenje, mečevi uživo i kazino',
    en: 'Sports betting, live matches and casino',
    mk: 'Спортско обложување, натпревари во живо и казино',
  },
  'home.meta.description': {
    sr: 'Kvote za više od 20 sportova, klađenje uživo, kazino i virtuelne igre na jednom mestu.',
    en: 'Odds for more than 20 sports, live betting, casino and virtual games in one place.',
    mk: 'Квоти за повеќе од 20 спортови, обложување во живо, казино и виртуелни игри на едно место.',
    ijekavian: 'Kvote za više od 20 sportova, klađenje uživo, kazino i virtuelne igre na jednom mjestu.',
  },
  'home.meta.keywords': {
    sr: 'klađenje, kvote, uživo, fudbal, košarka, tenis, kazino',
    en: 'betting, odds, live, football, basketball, tennis, casino',
    mk: 'обложување, квоти, во живо, фудбал, кошарка, тенис, казино',
  },
  'home.meta.h1': {
    sr: 'Sportsko klađenje i kazino',
    en: 'Sports betting and casino',
    mk: 'Спортско обложување и казино',
  },
  'lobby-virtual.title': { sr: 'Virtuelne igre', en: 'Virtual games', mk: 'Виртуелни игри' },
  'lobby-virtual.meta.description': {
    sr: 'Virtuelni fudbal, trke i loto: novo kolo na svakih nekoliko minuta.',
    en: 'Virtual football, races and lotto: a new round every few minutes.',
    mk: 'Виртуелен фудбал, трки и лото: ново коло на секои неколку минути.',
  },
  'lobby-virtual.meta.h1': { sr: 'Virtuelne igre', en: 'Virtual games', mk: 'Виртуелни игри' },
  'game-search.title': { sr: 'Pretraga igara', en: 'Find a game', mk: 'Пребарување игри' },
  'game-search.meta.description': {
    sr: 'Pronađite kazino igru po imenu ili proizvođaču.',
    en: 'Find a casino game by its name or maker.',
    mk: 'Пронајдете казино игра по име или производител.',
  },
  'game-search.meta.h1': { sr: 'Pretraga igara', en: 'Find a game', mk: 'Пребарување игри' },
  'game.title': { sr: '$n', en: '$n', mk: '$n' },
  'game.meta.description': {
    sr: 'Igrajte $n u našem kazinu, na telefonu ili računaru.',
    en: 'Play $n in our casino, on your phone or computer.',
    mk: 'Играјте $n во нашето казино, на телефон или компјутер.',
  },
  'game.meta.h1': { sr: '$n', en: '$n', mk: '$n' },
};
