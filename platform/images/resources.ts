/*
 * Holds the operator's resources under numeric string ids: motifs for icons, a contest text, and
 * promo routes that are built once per language on load.
 */
import { LANGUAGES } from '../texts/localized-text.ts';
import type { Motif } from './motifs.ts';

/** The operator's files by id: icons for menu items, and texts or data for whole pages. */
export const RESOURCE_IMAGES: Readonly<Record<string, Motif>> = {
  '101': 'ball',
  '102': 'live',
  '103': 'cards',
  '104': 'wheel',
  '105': 'cup',
  '106': 'gift',
};

export const PROMO_SPECIAL_RESOURCE = '201';

/**
 * A language without an entry, such as `sr`, gets the fallback route
 * `/sr/sportsko-kladjenje/promo-lige/CUP_WEEK` in `RESOURCES`.
 */
const CUP_PAGES: Readonly<Record<string, string>> = {
  en: '/en/sport-betting/promo-leagues/CUP_WEEK',
  mk: '/mk/sportsko-oblozuvanje/promo-lige/CUP_WEEK',
};

export const CONTEST_RESOURCE = '202';

export const RESOURCES: Readonly<Record<string, unknown>> = {
  [CONTEST_RESOURCE]: 'Najveća kvota nedelje osvaja nagradu.',
  [PROMO_SPECIAL_RESOURCE]: {
    CUP_CENTER: Object.fromEntries(
      LANGUAGES.map((language) => [
        language,
        { route: CUP_PAGES[language] ?? `/${language}/sportsko-kladjenje/promo-lige/CUP_WEEK` },
      ]),
    ),
  },
};
