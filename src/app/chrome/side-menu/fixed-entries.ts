import type { NavigationRouteName } from '../../routing/named-routes';

/**
 * An entry of the side menu: a page of this application, or an external page whose URL is an instance parameter.
 */
interface SideMenuEntry {
  readonly text: string;
  readonly icon: string;
  readonly route?: NavigationRouteName;
  readonly link?: string;
  /**
   * Hides the entry unless the parameter exists ("given", even if empty) or has a value ("set"). Without this
   * field the entry always shows, but does nothing while the link is missing.
   */
  readonly needsLink?: 'given' | 'set';
  /** Instance parameter that must be "true". */
  readonly switchedBy?: string;
}

type Entries = readonly SideMenuEntry[];

export const PROMOTIONS = [
  { text: 'promo.heading_title', icon: 'icon-promo', link: 'promoLink' },
  { text: 'title.vip_club', icon: 'icon-vip-club', link: 'menuLinks.vipClub', needsLink: 'set' },
] as const satisfies Entries;

export const PREMATCH_PAGES = [
  { text: 'title.top_matches', icon: 'icon-cup', route: 'TOP_OFFER' },
  { text: 'title.time_offer', icon: 'icon-last-minute', route: 'TIME_OFFER' },
  { text: 'title.bonus_tip', icon: 'icon-bonus-tip', route: 'BONUS_OFFER' },
  { text: 'l_title.super_match', icon: 'icon-special', route: 'SUPER_OFFER' },
] as const satisfies Entries;

export const RESULT_PAGES = [
  { text: 'router.home.results', icon: 'icon-results', route: 'RESULTS' },
  { text: 'router.ticketStatus', icon: 'icon-ticket', route: 'TICKET_STATUS' },
] as const satisfies Entries;

export const INFORMATION = [
  { text: 'menu.deposit_payment_methods', icon: 'icon-deposit', link: 'externalLinks.depositPaymentType' },
  { text: 'footer.bet_places', icon: 'icon-bet-places', route: 'BET_PLACES' },
  {
    text: 'header.submenu_rules',
    icon: 'icon-rules',
    link: 'externalLinks.gameRules',
    needsLink: 'given',
  },
  {
    text: 'header.submenu_games_description',
    icon: 'icon-games-description',
    link: 'externalLinks.gameDescription',
    needsLink: 'given',
  },
  {
    text: 'header.submenu_help',
    icon: 'icon-online-help',
    link: 'externalLinks.helpLink',
    needsLink: 'given',
  },
  {
    text: 'footer.download',
    icon: 'icon-download',
    route: 'DOWNLOAD',
    link: 'externalLinks.download',
    needsLink: 'set',
  },
  {
    text: 'global.responsible_betting',
    icon: 'icon-responsible-betting',
    link: 'externalLinks.responsibleBetting',
  },
  {
    text: 'registration_email.terms_and_conditions',
    icon: 'icon-terms',
    link: 'externalLinks.registrationGeneralConditions',
    switchedBy: 'showTermsAndPrivacy',
  },
  {
    text: 'registration.dialog_header.privacy',
    icon: 'icon-privacy',
    link: 'externalLinks.privacy',
    switchedBy: 'showTermsAndPrivacy',
  },
  {
    text: 'business_operations.link',
    icon: 'icon-rules',
    link: 'externalLinks.businessOperations',
    needsLink: 'set',
  },
  { text: 'footer.contact', icon: 'icon-contact', link: 'menuLinks.contactLink' },
  { text: 'footer.cashout', icon: 'icon-contact', link: 'externalLinks.cashoutHelp', needsLink: 'set' },
  {
    text: 'footer.onlineBettingHelp',
    icon: 'icon-contact',
    link: 'externalLinks.onlineBettingHelp',
    needsLink: 'set',
  },
  { text: 'footer.job', icon: 'icon-contact', link: 'externalLinks.jobHelp', needsLink: 'set' },
  {
    text: 'footer.profileMissionVision',
    icon: 'icon-contact',
    link: 'externalLinks.profileMissionVisionHelp',
    needsLink: 'set',
  },
  { text: 'footer.about_us', icon: 'icon-contact', link: 'externalLinks.aboutUsHelp', needsLink: 'set' },
] as const satisfies Entries;

/**
 * An entry with a fixed position in the menu. The type lists the text keys, so that the check of the language files
 * finds them.
 */
export type FixedEntry = SideMenuEntry & {
  readonly text: (
    | (typeof PROMOTIONS)[number]
    | (typeof PREMATCH_PAGES)[number]
    | (typeof RESULT_PAGES)[number]
    | (typeof INFORMATION)[number]
  )['text'];
};
