import type { LocalizedText } from '../texts/localized-text.ts';

/** Names of the tags under which leagues are promoted, by code. */
export const PROMO_TAGS: Readonly<Record<string, LocalizedText>> = {
  EURO_NIGHTS: { sr: 'Evropske večeri', en: 'European nights', mk: 'Европски вечери' },
  CUP_WEEK: {
    sr: 'Nedelja kupova',
    en: 'Cup week',
    mk: 'Недела на купови',
    ijekavian: 'Sedmica kupova',
  },
};
