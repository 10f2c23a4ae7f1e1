import type { Names } from '../texts/names.ts';

/** Names of the tags under which leagues are promoted, by code. */
export const PROMO_TAGS: Readonly<Record<string, Names>> = {
  EURO_NIGHTS: { sr: 'Evropske večeri', en: 'European nights', mk: 'Европски вечери' },
  CUP_WEEK: {
    sr: 'Nedelja kupova',
    en: 'Cup week',
    mk: 'Недела на купови',
    ijekavian: 'Sedmica kupova',
  },
};
