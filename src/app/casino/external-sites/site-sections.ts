import type { CasinoService } from './casino-service';

interface SiteSection {
  readonly addressFrom: (casino: CasinoService) => string | null | Promise<string | null>;
  /** Exchanges messages with this page, and determines the height of its iframe. */
  readonly isEasit?: true;
}

const SECTIONS: Readonly<Record<string, SiteSection>> = {
  'voriv-slot': { addressFrom: (casino) => casino.openVorivCasinoSub() },
  'voriv-live': { addressFrom: (casino) => casino.openLiveVorivCasinoSub() },
  'buy-bonus': { addressFrom: (casino) => casino.openBuyBonusSectionVorivSub() },
  'easit-slot': { addressFrom: (casino) => casino.openVorivCasinoSub(null, true), isEasit: true },
  'easit-live': { addressFrom: (casino) => casino.openVorivCasinoSub(null, true, 'live'), isEasit: true },
  'easit-buy-bonus': {
    addressFrom: (casino) => casino.openVorivCasinoSub(null, true, 'buy-bonus'),
    isEasit: true,
  },
};

/** Returns the section of an external casino for a link of this client. */
export function siteSection(link: string | null | undefined): SiteSection | null {
  return link && Object.hasOwn(SECTIONS, link) ? SECTIONS[link]! : null;
}
