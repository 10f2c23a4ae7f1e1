/*
 * Defines the external pages with their titles, and the settings whose values are links to them.
 * The keys of `EXTERNAL_PAGES` are the source for both: they form the type of a page name, and
 * `externalPageUrl` puts them into the address, where the route for external pages reads them back
 * to find the title. Several settings may share a page, as `promoLink` and `externalLinks.blog`
 * do. Every setting is a string, including flags such as 'true', and a key with a dot is one flat
 * key rather than a nested object.
 */
import { EXTERNAL_PATH } from '../third-party/third-party-settings.ts';
import type { LocalizedText } from '../texts/localized-text.ts';

/** Titles of the external pages to which menus and footers link. */
export const EXTERNAL_PAGES = {
  promotions: { sr: 'Promocije', en: 'Promotions', mk: 'Промоции' },
  'vip-club': { sr: 'VIP klub', en: 'VIP club', mk: 'ВИП клуб' },
  help: { sr: 'Pomoć', en: 'Help', mk: 'Помош' },
  rules: { sr: 'Pravila igara', en: 'Rules of the games', mk: 'Правила на игрите' },
  games: { sr: 'Opis igara', en: 'About the games', mk: 'Опис на игрите' },
  deposits: { sr: 'Načini uplate', en: 'Ways to deposit', mk: 'Начини на уплата' },
  withdrawals: { sr: 'Načini isplate', en: 'Ways to withdraw', mk: 'Начини на исплата' },
  'responsible-betting': { sr: 'Odgovorna igra', en: 'Responsible betting', mk: 'Одговорна игра' },
  terms: { sr: 'Opšti uslovi', en: 'Terms and conditions', mk: 'Општи услови' },
  politicians: {
    sr: 'Politički izložene osobe',
    en: 'Politically exposed persons',
    mk: 'Политички изложени лица',
  },
  business: { sr: 'Uslovi poslovanja', en: 'Terms of business', mk: 'Услови за работење' },
  privacy: { sr: 'Privatnost', en: 'Privacy', mk: 'Приватност' },
  contact: { sr: 'Kontakt', en: 'Contact', mk: 'Контакт' },
  cashout: { sr: 'Isplata pre kraja', en: 'Cash-out', mk: 'Предвремена исплата' },
  'online-betting': { sr: 'Klađenje preko interneta', en: 'Betting online', mk: 'Обложување онлајн' },
  jobs: { sr: 'Posao', en: 'Jobs', mk: 'Работа' },
  mission: { sr: 'Misija i vizija', en: 'Mission and vision', mk: 'Мисија и визија' },
  'about-us': { sr: 'O nama', en: 'About us', mk: 'За нас' },
  'adults-only': { sr: 'Samo za punoletne', en: 'For adults only', mk: 'Само за полнолетни' },
  'poker-rules': { sr: 'Pravila pokera', en: 'Rules of poker', mk: 'Правила на покерот' },
  'poker-advice': {
    sr: 'Saveti za poker',
    en: 'Poker advice',
    mk: 'Совети за покер',
    ijekavian: 'Savjeti za poker',
  },
  'poker-terms': { sr: 'Uslovi poker sobe', en: 'Terms of the poker room', mk: 'Услови на покер собата' },
  'live-chat': { sr: 'Razgovor sa podrškom', en: 'Chat with our support', mk: 'Разговор со поддршката' },
  'old-site': { sr: 'Stari sajt', en: 'The old site', mk: 'Старата страница' },
  facebook: { sr: 'Facebook', en: 'Facebook', mk: 'Facebook' },
  instagram: { sr: 'Instagram', en: 'Instagram', mk: 'Instagram' },
  visa: { sr: 'Visa', en: 'Visa', mk: 'Visa' },
  mastercard: { sr: 'Mastercard', en: 'Mastercard', mk: 'Mastercard' },
  dina: { sr: 'DinaCard', en: 'DinaCard', mk: 'DinaCard' },
  'card-terms': { sr: 'Uslovi plaćanja', en: 'Terms of payment', mk: 'Услови за плаќање' },
  'card-help': { sr: 'Kako se plaća karticom', en: 'How to pay by card', mk: 'Како се плаќа со картичка' },
  'voucher-places': {
    sr: 'Gde se kupuju vaučeri',
    en: 'Where vouchers are sold',
    mk: 'Каде се продаваат ваучери',
    ijekavian: 'Gdje se kupuju vaučeri',
  },
  'payment-provider': { sr: 'Obrada plaćanja', en: 'Payment provider', mk: 'Обработка на плаќања' },
} as const satisfies Readonly<Record<string, LocalizedText>>;

/**
 * The union of the literal keys above. It stays this narrow because `as const satisfies` checks
 * the entries without widening the object's type; with a plain `Record<string, LocalizedText>`
 * annotation it would be just `string`, and a misspelt page name would compile. As it is, removing
 * or renaming a page makes every `externalPageUrl` call that still uses the old name a type error.
 * Links written out as plain strings elsewhere don't get this check.
 */
export type PageName = keyof typeof EXTERNAL_PAGES;

/**
 * Appends the name to the path as it stands: 'vip-club' becomes `EXTERNAL_PATH` followed by
 * `/pages/vip-club`. Nothing is escaped, so keys of `EXTERNAL_PAGES` must be usable as a single
 * path segment, like the present ones of lowercase letters and hyphens. The route that shows the
 * pages spells out its own path, so a change here has to be matched there. This constant must stay
 * above the settings, which call it while the module loads; below them, the first call would
 * throw.
 */
export const externalPageUrl = (name: PageName) => `${EXTERNAL_PATH}/pages/${name}`;

/** Settings for the entries in the client's menus, header and footer that lead to external pages. */
export const MENU_SETTINGS: Readonly<Record<string, string>> = {
  showLogin: 'true',
  showFreeBet: 'true',
  promoLink: externalPageUrl('promotions'),
  live_chat_link: externalPageUrl('live-chat'),
  showLiveChat: 'true',
  'menuLinks.vipClub': externalPageUrl('vip-club'),
  'menuLinks.help': externalPageUrl('help'),
  'menuLinks.responsibleBetting': externalPageUrl('responsible-betting'),
  'menuLinks.contactLink': externalPageUrl('contact'),
  'menuLinks.ban18': externalPageUrl('adults-only'),
  'externalLinks.blog': externalPageUrl('promotions'),
  'externalLinks.helpLink': externalPageUrl('help'),
  'externalLinks.responsibleBetting': externalPageUrl('responsible-betting'),
  'externalLinks.depositPaymentType': externalPageUrl('deposits'),
  'externalLinks.businessOperations': externalPageUrl('business'),
  'externalLinks.privacy': externalPageUrl('privacy'),
  'externalLinks.gameRules': externalPageUrl('rules'),
  'externalLinks.gameDescription': externalPageUrl('games'),
  'externalLinks.wayOfPayin': externalPageUrl('deposits'),
  'externalLinks.privacyFooter': externalPageUrl('privacy'),
  'externalLinks.registrationGeneralConditions': externalPageUrl('terms'),
  'externalLinks.download': externalPageUrl('help'),
  'externalLinks.cashoutHelp': externalPageUrl('cashout'),
  'externalLinks.onlineBettingHelp': externalPageUrl('online-betting'),
  'externalLinks.jobHelp': externalPageUrl('jobs'),
  'externalLinks.profileMissionVisionHelp': externalPageUrl('mission'),
  'externalLinks.aboutUsHelp': externalPageUrl('about-us'),
  'externalLinks.facebook': externalPageUrl('facebook'),
  'externalLinks.instagram': externalPageUrl('instagram'),
  showWayOfPayment: 'true',
  showTermsAndPrivacy: 'true',
  termsAndConditions: 'true',
};

/** Menu entries that only some operators have. */
export const MORE_MENU_SETTINGS: Readonly<Record<string, string>> = {
  goToOldSiteButton: 'true',
  'externalLinks.oldSiteLink': externalPageUrl('old-site'),
  enableContestForDevices: 'true',
  contestTitle: 't',
  enable_casino_lobby: 'true',
  vorivBuyBonusUrlMob: 'bonus',
  vorivBuyBonusUrlDesk: 'bonus',
  easitBuyBonusMob: 'bonus',
  easitBuyBonus: 'bonus',
};
