/*
 * Chunk that every visit loads after its first screen. Chunks for later pages import it first: otherwise the
 * bundler creates a file for every set of modules that two chunks share, which would be dozens.
 */
export { LoginHandlerService } from '../account/login/login-handler-service';
export { GameplayService } from '../casino/games/gameplay-service';
export { CasinoService } from '../casino/external-sites/casino-service';
export { CountriesPopover } from '../chrome/countries-popover/countries-popover';
export { CrmInbox } from '../chrome/crm-inbox/crm-inbox';
export { DownloadPageModule } from '../chrome/download-page/download-page';
export { Footer } from '../chrome/footer/footer';
export { NotificationsModal } from '../chrome/notifications-modal/notifications-modal';
export { ScanButton } from '../chrome/scan-button/scan-button';
export { SideMenu } from '../chrome/side-menu/side-menu';
export { TicketFab } from '../chrome/ticket-fab/ticket-fab';
export { UserButtons } from '../chrome/user-buttons/user-buttons';
export { VibrationService } from '../core/device/vibration-service';
export { RegistrationHelperService } from '../registration/registration-helper-service';
export { BlockedAccessPageModule } from '../shared-ui/blocked-access-page/blocked-access-page';
export { ColumnPicker } from '../shared-ui/column-picker/column-picker';
export { DefaultModal } from '../shared-ui/default-modal/default-modal';
export { Frame } from '../shared-ui/frame/frame';
export { MonthFilterModal } from '../shared-ui/month-filter-modal/month-filter-modal';
export { Feeds } from '../startup/feeds';
export { amlGuard, incodeGuard, iosExternalGameGuard, pinPokerGuard } from '../startup/page-guards';
export { PhoneMenus } from '../startup/phone-menus/phone-menus';
export { BetSlip } from '../tickets/bet-slip/bet-slip';
export { TicketService } from '../tickets/ticket-service';

export { JackpotSlider } from '../casino/jackpots/jackpot-slider/jackpot-slider';
export { LiveBetPickGroupFilterDesk } from '../live/live-bet-pick-group-filter-desk/live-bet-pick-group-filter-desk';
export { AppDownload } from '../prematch-screens/home/app-download/app-download';
export { FinishRegistrationItem } from '../prematch-screens/home/finish-registration/finish-registration';
export { HomeLinks } from '../prematch-screens/home/home-links';
export { HomeBanner } from '../prematch-screens/home/home-banner/home-banner';
export {
  BonusTopContainer,
  LastMinuteContainer,
  TopContainer,
} from '../prematch-screens/home/prematch-blocks/prematch-blocks';
