import { PROMO_SPECIAL_RESOURCE } from '../images/resources.ts';
import { PROMO_TAGS } from '../offer/promo-tags.ts';
import { identitySettings } from '../identity/identity-settings.ts';
import { MEDIA_SETTINGS } from '../outside/media-settings.ts';
import { OUTSIDE, partySettings } from '../outside/party-settings.ts';
import { EVERY_MENU_SETTING, MENU_SETTINGS, OLDER_CASINO } from '../toolbar/menu-settings.ts';
import { type Names, nameIn } from '../texts/names.ts';
import { ticketSettings } from '../tickets/ticket-settings.ts';
import type { Edition, EditionCode } from './edition.ts';

interface Particulars {
  readonly name: string;
  readonly languages: readonly string[];
  readonly currency: string;
  readonly lowestStake: number;
  readonly country: string;
  /** Instance parameters that the other editions lack. */
  readonly own?: Readonly<Record<string, string>>;
  readonly ownProperties?: Readonly<Record<string, string>>;
}

const PARTICULARS: Record<EditionCode, Particulars> = {
  korrs: {
    name: 'Korvan Serbia',
    languages: ['sr', 'en'],
    currency: 'din',
    lowestStake: 20,
    country: 'RS',
    own: { 'self_exclude.use_time_in_message': 'true' },
  },
  korme: {
    name: 'Korvan Montenegro',
    languages: ['sr_ME', 'en'],
    currency: 'EUR',
    lowestStake: 0.5,
    country: 'ME',
    own: { languageFormWithFlags: 'true' },
  },
  korba: {
    name: 'Korvan Bosnia and Herzegovina',
    languages: ['ba', 'en'],
    currency: 'KM',
    lowestStake: 1,
    country: 'BA',
    own: EVERY_MENU_SETTING,
    ownProperties: OLDER_CASINO,
  },
  kormk: {
    name: 'Korvan North Macedonia',
    languages: ['mk', 'en'],
    currency: 'MKD',
    lowestStake: 30,
    country: 'MK',
  },
};

const PRIZE_GAME: Names = { sr: 'Zlatni krug', en: 'Golden Round', mk: 'Златен круг' };

export function editionByCode(code: EditionCode): Edition {
  const particulars = PARTICULARS[code];
  if (!particulars) {
    throw new Error(`There is no edition "${code}"; there are ${Object.keys(PARTICULARS).join(', ')}`);
  }
  const { name, languages, currency, lowestStake, country, own, ownProperties } = particulars;
  const parties = partySettings(code);
  const identity = identitySettings(code);
  const tickets = ticketSettings(code, lowestStake);
  return {
    name,
    languages,
    properties: {
      ...parties.properties,
      instanceCode: code,
      context: 'vudo',
      context_vudo2: 'restapi',
      version: '4.12.0',
      responsiveThreshold: '1279',
      shouldCheckIfSessionExpired: 'true',
      ...ownProperties,
    },
    instanceParameters: {
      ...parties.instanceParameters,
      ...identity.instanceParameters,
      ...tickets.instanceParameters,
      ...MENU_SETTINGS,
      ...MEDIA_SETTINGS,
      defaultLanguage: languages[0]!,
      country,
      timezoneOffsetInSeconds: '3600',
      vudo2liveAppUrl: '/live-server',
      vudo2offerAppUrl: '/offer-server',
      // A browser holds six connections to a host, and this one would take another for every window.
      usePMOfferEvents: String(code === 'korme'),
      enableNavigationAnimations: 'true',
      coreDesign: 'korvan',
      promoSpecialResourceId: PROMO_SPECIAL_RESOURCE,
      vudo2FaceUrl: '/face',
      enablePinPoker: 'true',
      showAMLConsentPopup: 'true',
      showRegistration: 'true',
      vudo2FacePrimary: 'kor-light',
      vudo2FaceSecondary: 'kor-dark',
      loadFaceLinkIcons: 'true',
      'externalLinks.cookiesPolicy': '/info/cookies.html',
      'externalLinks.statisticsType': 'BRS5',
      'externalLinks.statistics': `${OUTSIDE}/statistics/$langCode/`,
      showAdditionalBetLines: 'true',
      nameOfPrizeGame: languages.map((language) => `${language}:${nameIn(PRIZE_GAME, language)}`).join('#'),
      ...own,
    },
    serverParameters: {
      ...parties.serverParameters,
      ...identity.serverParameters,
      ...tickets.serverParameters,
      B_VALUTA: ['S', currency],
      B_ZAOKRUZIVANJE: ['F', 100],
      B_CURRENCY_DECIMAL_SEPARATOR: ['S', ','],
      B_CURRENCY_GROUP_SEPARATOR: ['S', '.'],
      BOOK_ANNEX_CODE: ['S', '1'],
      VUDO_PREMATCH_PROMO_TAGS: ['S', Object.keys(PROMO_TAGS).join('#')],
      VUDO_SHOW_JACKPOT: ['B', true],
      M_JACKPOT_BRONZE_CONFIG: ['I', 11],
      M_JACKPOT_SILVER_CONFIG: ['I', 12],
      M_JACKPOT_GOLD_CONFIG: ['I', 13],
      JACKPOT_SCHEDULED_CONFIG: ['I', 14],
      TICKET_TEMPLATE_CONTEST_DAY: ['S', 'TICKET_OF_THE_DAY'],
      VUDO_SHOW_CONTEST: ['B', true],
      B_CONTEST_CODE: ['S', 'WEEKEND_RACE'],
    },
  };
}
