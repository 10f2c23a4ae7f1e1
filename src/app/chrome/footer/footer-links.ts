import type { AppNavigationRoutes } from '../../routing/named-routes';

type FooterText =
  | 'footer.about_us'
  | 'footer.bet_places'
  | 'footer.cashout'
  | 'footer.contact'
  | 'footer.download'
  | 'footer.job'
  | 'footer.onlineBettingHelp'
  | 'footer.profileMissionVision'
  | 'global.responsible_betting'
  | 'header.submenu_games_description'
  | 'header.submenu_help'
  | 'header.submenu_rules'
  | 'menu.deposit_payment_methods'
  | 'promo.heading_title'
  | 'registration.dialog_header.privacy'
  | 'registration_email.terms_and_conditions'
  | 'router.home.results'
  | 'router.ticketStatus'
  | 'title.vip_club';

/** A footer entry: a page of this application, or an external page whose URL is an instance parameter. */
export interface FooterLink {
  readonly text: FooterText;
  readonly route?: keyof typeof AppNavigationRoutes;
  readonly link?: string;
  /** Query parameter for the user's language. Ignored if the URL has a `$lang$` placeholder. */
  readonly languageParameter?: 'lang' | 'locale';
  /** Instance parameters that must be set for the entry to show. By default the one in `link`. */
  readonly needs?: readonly string[];
  /** Instance parameter that must be switched on. */
  readonly switchedBy?: string;
}

export const MAIN_LINKS: readonly FooterLink[] = [
  { text: 'promo.heading_title', link: 'externalLinks.blog' },
  { text: 'title.vip_club', link: 'menuLinks.vipClub' },
  { text: 'router.home.results', route: 'RESULTS' },
  { text: 'router.ticketStatus', route: 'TICKET_STATUS' },
];

export const SERVICE_LINKS: readonly FooterLink[] = [
  {
    text: 'menu.deposit_payment_methods',
    link: 'externalLinks.wayOfPayin',
    languageParameter: 'locale',
    switchedBy: 'showWayOfPayment',
  },
  { text: 'footer.bet_places', route: 'BET_PLACES' },
  { text: 'header.submenu_rules', link: 'externalLinks.gameRules' },
  { text: 'header.submenu_games_description', link: 'externalLinks.gameDescription' },
  { text: 'header.submenu_help', link: 'menuLinks.help', languageParameter: 'locale' },
  { text: 'footer.download', route: 'DOWNLOAD', needs: ['externalLinks.download'] },
  { text: 'global.responsible_betting', link: 'menuLinks.responsibleBetting', languageParameter: 'locale' },
  {
    text: 'registration_email.terms_and_conditions',
    link: 'externalLinks.registrationGeneralConditions',
    // Without a URL in `link` the entry still shows, but opens nothing.
    needs: ['termsAndConditions'],
    switchedBy: 'showTermsAndPrivacy',
  },
  {
    text: 'registration.dialog_header.privacy',
    link: 'externalLinks.privacyFooter',
    switchedBy: 'showTermsAndPrivacy',
  },
  { text: 'footer.contact', link: 'menuLinks.contactLink' },
];

export const COMPANY_LINKS: readonly FooterLink[] = [
  { text: 'footer.cashout', link: 'externalLinks.cashoutHelp' },
  { text: 'footer.onlineBettingHelp', link: 'externalLinks.onlineBettingHelp' },
  { text: 'footer.job', link: 'externalLinks.jobHelp' },
  { text: 'footer.profileMissionVision', link: 'externalLinks.profileMissionVisionHelp' },
  { text: 'footer.about_us', link: 'externalLinks.aboutUsHelp' },
];

export const SOCIAL_LINKS = [
  { name: 'Facebook', icon: 'icon-facebook_2', link: 'externalLinks.facebook' },
  { name: 'Instagram', icon: 'icon-instagram_2', link: 'externalLinks.instagram' },
  { name: 'Twitter', icon: 'icon-twitter_2', link: 'externalLinks.twitter' },
  { name: 'YouTube', icon: 'icon-youtube_2', link: 'externalLinks.youtube' },
] as const;
