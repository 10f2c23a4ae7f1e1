/*
 * Builds the complete settings of an edition from a small table of differences and from the
 * settings that each feature contributes. The edition code selects a row of the table, the feature
 * modules are asked for their parts, and these are spread into three groups: properties, instance
 * parameters and server parameters. The order of the server parameters counts as well:
 * `ServerParameters` numbers them from P1000 in the order of their names here, so one inserted in
 * the middle shifts the keys of those after it.
 */
import { CASINO_SETTINGS } from '../casino/casino-settings.ts';
import { PLAY_SERVER_SETTINGS } from '../casino/play/play-settings.ts';
import { PROMO_SPECIAL_RESOURCE } from '../images/resources.ts';
import { PROMO_TAGS } from '../offer/promo-tags.ts';
import { identitySettings } from '../identity/identity-settings.ts';
import { MEDIA_SETTINGS } from '../third-party/media-settings.ts';
import { EXTERNAL_PATH, thirdPartySettings } from '../third-party/third-party-settings.ts';
import { secondStepSettings } from '../registration/second-step.ts';
import { paymentSettings } from '../payments/payment-settings.ts';
import { registrationSettings } from '../registration/registration-settings.ts';
import { MENU_SETTINGS, MORE_MENU_SETTINGS } from '../toolbar/menu-settings.ts';
import { type LocalizedText, translate } from '../texts/localized-text.ts';
import { ticketSettings } from '../tickets/ticket-settings.ts';
import type { Casino, Edition, EditionCode } from './edition.ts';

/**
 * Holds just what differs between editions. Values shared by them all belong in `editionByCode`.
 */
interface EditionConfig {
  readonly name: string;
  /**
   * The first entry becomes the default language, so the list must not be empty and its order
   * matters.
   */
  readonly languages: readonly string[];
  readonly currency: string;
  /**
   * In the currency of the edition, so the figures can't be compared with each other: 20 for korrs
   * and 0.5 for korme. Ticket and payment settings are derived from it, as is the figure that
   * vouchers get.
   */
  readonly lowestStake: number;
  readonly country: string;
  readonly telephone: string;
  /**
   * Applies only outside a showcase, which replaces it with "every".
   */
  readonly casino: Casino;
  /** Instance parameters that only this edition has. */
  readonly own?: Readonly<Record<string, string>>;
}

/**
 * The `Record` type makes the compiler demand a row for each edition code, so a new code can't be
 * added without its settings.
 */
const EDITION_CONFIGS: Record<EditionCode, EditionConfig> = {
  korrs: {
    name: 'Korvan Serbia',
    languages: ['sr', 'en'],
    currency: 'din',
    lowestStake: 20,
    country: 'RS',
    telephone: '+381 11 000 0000',
    casino: 'lobbies',
    own: { 'self_exclude.use_time_in_message': 'true' },
  },
  korme: {
    name: 'Korvan Montenegro',
    languages: ['sr_ME', 'en'],
    currency: 'EUR',
    lowestStake: 0.5,
    country: 'ME',
    telephone: '+382 20 000 000',
    casino: 'redesigned site',
    own: { languageFormWithFlags: 'true' },
  },
  korba: {
    name: 'Korvan Bosnia and Herzegovina',
    languages: ['ba', 'en'],
    currency: 'KM',
    lowestStake: 1,
    country: 'BA',
    telephone: '+387 33 000 000',
    casino: 'older site',
  },
  kormk: {
    name: 'Korvan North Macedonia',
    languages: ['mk', 'en'],
    currency: 'MKD',
    lowestStake: 30,
    country: 'MK',
    telephone: '+389 2 000 0000',
    casino: 'lobbies',
  },
};

/**
 * The cast is needed because `Object.keys` returns plain strings. The order follows the table and
 * is also the order of the codes in the error message below.
 */
const EDITION_CODES = Object.keys(EDITION_CONFIGS) as EditionCode[];

/**
 * Sent as one string with a part for each language of the edition, joined by "#". For korrs that
 * is a part starting with "sr:" and one starting with "en:".
 */
const PRIZE_GAME: LocalizedText = { sr: 'Zlatni krug', en: 'Golden Round', mk: 'Златен круг' };

/**
 * Returns the settings of an edition. A showcase has all features that any operator may have, so that each can
 * be tried out.
 */
export function editionByCode(code: EditionCode, isShowcase = false): Edition {
  const config = EDITION_CONFIGS[code];
  // The type rules this out, but a code that comes from a command line or a setting isn't checked
  // by the compiler.
  if (!config) {
    throw new Error(`There is no edition "${code}"; there are ${EDITION_CODES.join(', ')}`);
  }
  const { name, languages, currency, lowestStake, country, telephone, own } = config;
  const defaultLanguage = languages[0]!;
  // The result is used as a key of `CASINO_SETTINGS` for both properties and instance parameters,
  // so each value of `Casino` needs an entry there.
  const casino = isShowcase ? 'every' : config.casino;
  const thirdParties = thirdPartySettings(isShowcase);
  const secondStep = secondStepSettings(code);
  const registration = registrationSettings(code, isShowcase);
  const identity = identitySettings(code, isShowcase);
  const tickets = ticketSettings(code, lowestStake, isShowcase);
  // A showcase gets the payment settings for all four editions, but still with the lowest stake of
  // the edition it was started as.
  const payments = paymentSettings(isShowcase ? EDITION_CODES : [code], lowestStake);
  // Where a name occurs twice in a group, the later one wins. That is why `own` closes the
  // instance parameters: an edition can override anything above it. Instance parameters must be
  // strings, hence the `String` calls. The time zone offset changes sign because JavaScript counts
  // minutes from local time to UTC: at UTC+2 it returns -120, and -60 times that gives 7200
  // seconds. It is taken from the server's time zone when the edition is built. Spreading `false`
  // adds nothing, so the additional menu settings are left out without a showcase.
  return {
    name,
    languages,
    defaultLanguage,
    lowestStake,
    casino,
    isShowcase,
    properties: {
      ...thirdParties.properties,
      ...payments.properties,
      instanceCode: code,
      context: 'vudo',
      context_vudo2: 'restapi',
      version: '4.12.0',
      responsiveThreshold: '1279',
      shouldCheckIfSessionExpired: 'true',
      ...CASINO_SETTINGS[casino].properties,
    },
    instanceParameters: {
      ...thirdParties.instanceParameters,
      ...identity.instanceParameters,
      ...secondStep.instanceParameters,
      ...registration.instanceParameters,
      ...tickets.instanceParameters,
      ...payments.instanceParameters,
      ...CASINO_SETTINGS[casino].parameters,
      ...MENU_SETTINGS,
      ...(isShowcase && MORE_MENU_SETTINGS),
      ...MEDIA_SETTINGS,
      defaultLanguage,
      userInstanceCode: code,
      country,
      timezoneOffsetInSeconds: String(-60 * new Date().getTimezoneOffset()),
      vudo2liveAppUrl: '/live-server',
      vudo2offerAppUrl: '/offer-server',
      // Only one edition uses this event stream: it takes a further connection per window, and browsers allow
      // six per host.
      usePMOfferEvents: String(code === 'korme'),
      enableNavigationAnimations: 'true',
      coreDesign: 'korvan',
      promoSpecialResourceId: PROMO_SPECIAL_RESOURCE,
      vudo2FaceUrl: '/face',
      showAMLConsentPopup: 'true',
      enableVudo2MdcVibration: 'true',
      self_exclude_enable: 'true',
      self_exclude_period_token: '1_m#3_m#6_m',
      showRegistration: 'true',
      vudo2FacePrimary: 'kor-light',
      vudo2FaceSecondary: 'kor-dark',
      loadFaceLinkIcons: 'true',
      'externalLinks.telephone': telephone,
      support_telephone: telephone,
      'externalLinks.cookiesPolicy': '/info/cookies.html',
      'externalLinks.statisticsType': 'BRS5',
      'externalLinks.statistics': `${EXTERNAL_PATH}/statistics/$langCode/`,
      showAdditionalBetLines: 'true',
      nameOfPrizeGame: languages
        .map((language) => `${language}:${translate(PRIZE_GAME, language)}`)
        .join('#'),
      ...own,
    },
    serverParameters: {
      ...thirdParties.serverParameters,
      ...identity.serverParameters,
      ...secondStep.serverParameters,
      ...tickets.serverParameters,
      ...payments.serverParameters,
      ...PLAY_SERVER_SETTINGS,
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
      ACTIVE_JACKPOT_GROUPS: ['S', 'SB'],
      TICKET_TEMPLATE_CONTEST_DAY: ['S', 'TICKET_OF_THE_DAY'],
      VUDO_SHOW_CONTEST: ['B', true],
      B_CONTEST_CODE: ['S', 'WEEKEND_RACE'],
    },
  };
}
