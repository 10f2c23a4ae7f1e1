import { OUTSIDE } from '../outside/party-settings.ts';
import type { Names } from '../texts/names.ts';

/** What opens behind the outside links of menus and footers. */
export const OUTSIDE_PAGES = {
  promotions: { sr: 'Promocije', en: 'Promotions', mk: 'Промоции' },
  'vip-club': { sr: 'VIP klub', en: 'VIP club', mk: 'ВИП клуб' },
  casino: { sr: 'Slot igre', en: 'Slot games', mk: 'Слот игри' },
  'live-casino': { sr: 'Kazino uživo', en: 'Live casino', mk: 'Казино во живо' },
  help: { sr: 'Pomoć', en: 'Help', mk: 'Помош' },
  rules: { sr: 'Pravila igara', en: 'Rules of the games', mk: 'Правила на игрите' },
  games: { sr: 'Opis igara', en: 'About the games', mk: 'Опис на игрите' },
  deposits: { sr: 'Načini uplate', en: 'Ways to deposit', mk: 'Начини на уплата' },
  'responsible-betting': { sr: 'Odgovorna igra', en: 'Responsible betting', mk: 'Одговорна игра' },
  terms: { sr: 'Opšti uslovi', en: 'Terms and conditions', mk: 'Општи услови' },
  business: { sr: 'Uslovi poslovanja', en: 'Terms of business', mk: 'Услови за работење' },
  privacy: { sr: 'Privatnost', en: 'Privacy', mk: 'Приватност' },
  contact: { sr: 'Kontakt', en: 'Contact', mk: 'Контакт' },
  cashout: { sr: 'Isplata pre kraja', en: 'Cash-out', mk: 'Предвремена исплата' },
  'online-betting': { sr: 'Klađenje preko interneta', en: 'Betting online', mk: 'Обложување онлајн' },
  jobs: { sr: 'Posao', en: 'Jobs', mk: 'Работа' },
  mission: { sr: 'Misija i vizija', en: 'Mission and vision', mk: 'Мисија и визија' },
  'about-us': { sr: 'O nama', en: 'About us', mk: 'За нас' },
  'adults-only': { sr: 'Samo za punoletne', en: 'For adults only', mk: 'Само за полнолетни' },
  'live-chat': { sr: 'Razgovor sa podrškom', en: 'Chat with our support', mk: 'Разговор со поддршката' },
  'old-site': { sr: 'Stari sajt', en: 'The old site', mk: 'Старата страница' },
  facebook: { sr: 'Facebook', en: 'Facebook', mk: 'Facebook' },
  instagram: { sr: 'Instagram', en: 'Instagram', mk: 'Instagram' },
  visa: { sr: 'Visa', en: 'Visa', mk: 'Visa' },
  mastercard: { sr: 'Mastercard', en: 'Mastercard', mk: 'Mastercard' },
  'payment-provider': { sr: 'Obrada plaćanja', en: 'Payment provider', mk: 'Обработка на плаќања' },
} as const satisfies Readonly<Record<string, Names>>;

export type PageName = keyof typeof OUTSIDE_PAGES;

const page = (name: PageName) => `${OUTSIDE}/pages/${name}`;

/** Where the client's menus, bars and footer lead besides its own pages. */
export const MENU_SETTINGS: Readonly<Record<string, string>> = {
  showLogin: 'true',
  showFreeBet: 'true',
  provider3: 'KOR_CASINO',
  EASIT_URL: page('casino'),
  easitCasinoLiveUrl: page('live-casino'),
  promoLink: page('promotions'),
  live_chat_link: page('live-chat'),
  showLiveChat: 'true',
  'menuLinks.vipClub': page('vip-club'),
  'menuLinks.help': page('help'),
  'menuLinks.responsibleBetting': page('responsible-betting'),
  'menuLinks.contactLink': page('contact'),
  'menuLinks.ban18': page('adults-only'),
  'externalLinks.oldSiteLink': page('old-site'),
  'externalLinks.blog': page('promotions'),
  'externalLinks.telephone': '+381 11 000 0000',
  'externalLinks.helpLink': page('help'),
  'externalLinks.responsibleBetting': page('responsible-betting'),
  'externalLinks.depositPaymentType': page('deposits'),
  'externalLinks.businessOperations': page('business'),
  'externalLinks.privacy': page('privacy'),
  'externalLinks.gameRules': page('rules'),
  'externalLinks.gameDescription': page('games'),
  'externalLinks.wayOfPayin': page('deposits'),
  'externalLinks.privacyFooter': page('privacy'),
  'externalLinks.registrationGeneralConditions': page('terms'),
  'externalLinks.download': page('help'),
  'externalLinks.cashoutHelp': page('cashout'),
  'externalLinks.onlineBettingHelp': page('online-betting'),
  'externalLinks.jobHelp': page('jobs'),
  'externalLinks.profileMissionVisionHelp': page('mission'),
  'externalLinks.aboutUsHelp': page('about-us'),
  'externalLinks.facebook': page('facebook'),
  'externalLinks.instagram': page('instagram'),
  showWayOfPayment: 'true',
  showTermsAndPrivacy: 'true',
  termsAndConditions: 'true',
  cardBrandTokens: `visa;card;${page('visa')}#mastercard;card;${page('mastercard')}`,
  'paymentSites.tenfore': page('payment-provider'),
  'paymentSites.payspot': page('payment-provider'),
};

/** The older one of the partner's casinos. */
export const OLDER_CASINO: Readonly<Record<string, string>> = { VORIV_URL: page('casino') };

/** Every other way that menus know: one edition has them all, so that each can be seen at work. */
export const EVERY_MENU_SETTING: Readonly<Record<string, string>> = {
  goToOldSiteButton: 'true',
  enableContestForDevices: 'true',
  contestTitle: 't',
  enable_casino_lobby: 'true',
  casinoLiveUrl: page('live-casino'),
  vorivBuyBonusUrlMob: 'bonus',
  easitBuyBonusMob: 'bonus',
};
