/*
 * Lists the images that the operator shows, and the sizes of each image type on phones and on
 * desktops. The size table also defines `ImageType`, so a picture can only use a type that has a
 * row there. Each entry of `PICTURES` joins a type and a drawing with a title and a text in three
 * languages, spread in from a shared constant. The data is fixed when the module loads, and a type
 * may have several pictures, as `HOME` has four.
 */
import type { EditionCode } from '../editions/edition.ts';
import type { LocalizedText } from '../texts/localized-text.ts';
import type { PromoMotif } from '../casino/pictures/draw-promo.ts';
import type { Motif } from './motifs.ts';

export interface Picture {
  readonly type: ImageType;
  /** Drawing of the image: a `motif` for sports and the operator, or a `promo` for the casino. */
  readonly motif?: Motif;
  /**
   * The interface doesn't force a choice between the two, but each entry of `PICTURES` sets
   * exactly one of them.
   */
  readonly promo?: PromoMotif;
  readonly title: LocalizedText;
  readonly text: LocalizedText;
  /** Page of the client, with English URL segments. */
  readonly link?: string;
  /**
   * Limits the picture to these editions. Entries without it carry no such limit.
   */
  readonly editions?: readonly EditionCode[];
  /** Shows the next top match with its odds. */
  readonly hasMatch?: true;
}

type Size = readonly [width: number, height: number];
/**
 * Null means that there is no size for that device.
 */
type Sizes = readonly [phone: Size | null, desktop: Size | null];

const BANNER: Sizes = [
  [780, 340],
  [1280, 300],
];
/**
 * Both sizes have nearly the same shape, 780 / 310 ≈ 2.52 and 1280 / 516 ≈ 2.48, unlike `BANNER`,
 * which is much flatter on desktops.
 */
const CASINO_BANNER: Sizes = [
  [780, 310],
  [1280, 516],
];
const POPUP: Sizes = [
  [600, 720],
  [600, 720],
];
const SIDE: Sizes = [null, [300, 240]];
/**
 * Keeps a type valid as an `ImageType` although no size is set for it.
 */
const NONE: Sizes = [null, null];

/** Image types with the sizes of their images. */
export const IMAGE_SIZES = {
  HOME: BANNER,
  LANDING_PAGE: NONE,
  LANDING_PAGE_BANNER_1: NONE,
  LANDING_PAGE_BANNER_2: NONE,
  LANDING_PAGE_BANNER_3: NONE,
  COMMERCIAL: POPUP,
  CASINOGAME: NONE,
  LIVECASINO: CASINO_BANNER,
  VIRTUAL: CASINO_BANNER,
  CASINO: CASINO_BANNER,
  TOPGAME: NONE,
  RIGHT_BANNER_1: SIDE,
  RIGHT_BANNER_2: SIDE,
  RIGHT_BANNER_3: SIDE,
  LEFT_BANNER_1: SIDE,
  LEFT_BANNER_2: SIDE,
  LEFT_BANNER_3: SIDE,
  SLOT_IN_LOBBY_BANNER: NONE,
  LIVE_IN_LOBBY_BANNER: NONE,
  VIRTUAL_IN_LOBBY_BANNER: NONE,
  CASINO_BACKGROUND: NONE,
  VIRTUAL_LOBBY_BACKGROUND: NONE,
  TOURNAMENT_BACKGROUND: NONE,
  UNIVERSAL_LOBBY_BACKGROUND: NONE,
  UNIVERSAL_LOBBY: NONE,
  UNIVERSAL_TOP_GAME: NONE,
  VIRTUAL_TOP_GAME: NONE,
} as const;

/**
 * Taken from the keys, so a new row in the table is enough to allow a new type. Annotating the
 * table as a record with string keys would widen this to any string.
 */
export type ImageType = keyof typeof IMAGE_SIZES;

/**
 * This and the following constants have no annotation. The compiler checks their languages only
 * where `PICTURES` spreads them into a `Picture`.
 */
const TOP = {
  title: { sr: 'Najveći mečevi', en: 'The big matches', mk: 'Големите дерби' },
  text: { sr: 'Vikend na jednom mestu', en: 'The weekend in one place', mk: 'Викендот на едно место' },
};
/**
 * Goes with `hasMatch` in `PICTURES`, in an entry that has no link.
 */
const MATCH = {
  title: { sr: 'Meč dana', en: 'Match of the day', mk: 'Натпревар на денот' },
  text: { sr: '', en: '', mk: '' },
};
const LIVE = {
  title: { sr: 'Igra se uživo', en: 'Playing now', mk: 'Се игра во живо' },
  text: { sr: 'Kvote iz sekunde u sekundu', en: 'Odds by the second', mk: 'Квоти од секунда во секунда' },
};
/**
 * Shared by `HOME`, `COMMERCIAL` and `LEFT_BANNER_1`, so new wording here changes all three.
 */
const GIFT = {
  title: { sr: 'Poklon za početak', en: 'A gift to begin with', mk: 'Подарок за почеток' },
  text: { sr: 'Uz prvu uplatu', en: 'With your first deposit', mk: 'Со првата уплата' },
};
const CUP = {
  title: { sr: 'Trka vikenda', en: 'Weekend race', mk: 'Трка на викендот' },
  text: { sr: 'Tiket vodi na tabelu', en: 'One ticket puts you in', mk: 'Тикетот води на табелата' },
};
const JACKPOT = {
  title: { sr: 'Petak za džekpot', en: 'Jackpot Friday', mk: 'Петок за џекпот' },
  text: { sr: 'Dupli fond do ponoći', en: 'Double the pot until midnight', mk: 'Двоен фонд до полноќ' },
};
const CHERRIES = {
  title: { sr: 'Turnir trešanja', en: 'Cherry tournament', mk: 'Турнир на цреши' },
  text: { sr: 'Do nedelje u ponoć', en: 'Until Sunday midnight', mk: 'До недела на полноќ' },
};
const CRYSTALS = {
  title: { sr: 'Kristalna sreda', en: 'Crystal Wednesday', mk: 'Кристална среда' },
  text: { sr: 'Povraćaj 10%', en: '10% back', mk: 'Поврат 10%' },
};
const COMET = {
  title: { sr: 'Let komete', en: 'Flight of the comet', mk: 'Летот на кометата' },
  text: { sr: 'Ko izdrži najduže', en: 'Who holds out longest', mk: 'Кој ќе издржи најдолго' },
};
const TABLES = {
  title: { sr: 'Kazino uživo', en: 'Live casino', mk: 'Казино во живо' },
  text: { sr: 'Rulet i karte bez reda', en: 'Roulette and cards, no queue', mk: 'Рулет и карти без ред' },
};
const SLOTS = {
  title: { sr: 'Nove igre', en: 'New games', mk: 'Нови игри' },
  text: { sr: 'Svakog petka', en: 'Every Friday', mk: 'Секој петок' },
};

/** Images that the operator currently shows. The popup is only shown in one edition. */
export const PICTURES: readonly Picture[] = [
  { type: 'HOME', motif: 'ball', ...TOP, link: 'en/sport-betting/top-matches' },
  { type: 'HOME', motif: 'cup', ...MATCH, hasMatch: true },
  { type: 'HOME', motif: 'live', ...LIVE, link: 'en/live-betting' },
  { type: 'HOME', motif: 'gift', ...GIFT, link: 'en/promo' },
  { type: 'COMMERCIAL', motif: 'gift', ...GIFT, link: 'en/promo', editions: ['korme'] },
  { type: 'LIVECASINO', promo: 'roulette', ...TABLES },
  { type: 'VIRTUAL', promo: 'jackpot', ...JACKPOT },
  { type: 'VIRTUAL', promo: 'cherries', ...CHERRIES },
  { type: 'VIRTUAL', promo: 'roulette', ...TABLES },
  { type: 'VIRTUAL', promo: 'gems', ...CRYSTALS },
  { type: 'CASINO', promo: 'comet', ...COMET },
  { type: 'CASINO', promo: 'fortune', ...SLOTS },
  { type: 'RIGHT_BANNER_1', motif: 'cup', ...CUP, link: 'en/promo' },
  { type: 'RIGHT_BANNER_2', promo: 'fortune', ...SLOTS },
  { type: 'LEFT_BANNER_1', motif: 'gift', ...GIFT, link: 'en/promo' },
  { type: 'LEFT_BANNER_1', motif: 'live', ...LIVE, link: 'en/live-betting' },
  { type: 'LEFT_BANNER_2', promo: 'roulette', ...TABLES },
];
