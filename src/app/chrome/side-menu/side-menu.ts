import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { GoogleAnalyticsService } from '../../analytics/google-analytics-service';
import { LobbyService } from '../../casino/lobbies/lobby-service';
import { AppVersion } from '../../core/device/app-version';
import { InAppBrowserService } from '../../core/device/in-app-browser-service';
import { InfoPages } from '../../core/device/info-pages';
import { PlatformService } from '../../core/device/platform-service';
import { ImageService } from '../../core/images/image-service';
import { AppSettings } from '../../core/settings/app-settings';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { LocaleStateService } from '../../core/texts/locale-state-service';
import { TranslationsService } from '../../core/texts/translations-service';
import { KeroService } from '../../live/flash-bets/kero-service';
import { SprinklrChatService } from '../../third-party/sprinklr-chat-service';
import { SnapOddsService } from '../../prematch-screens/snap-odds-service';
import { AppNavigationRoutes, type NavigationRouteName } from '../../routing/named-routes';
import { NavService } from '../../routing/nav-service';
import { MenuEntry } from '../../shared-ui/menu-entry/menu-entry';
import { ToolbarService } from '../../toolbar/toolbar-service';
import type { ToolbarSlot } from '../../toolbar/toolbar-slot';
import { CasinoMenuEntries } from '../../casino/casino-menu-entries';
import { Drawers } from '../drawers';
import { LanguageSelect } from '../language-select/language-select';
import type { MenuLink } from '../../routing/menu-link';
import { TimeClock } from '../time-clock/time-clock';
import { ToggleTheme } from '../toggle-theme/toggle-theme';
import { type FixedEntry, INFORMATION, RESULT_PAGES, PREMATCH_PAGES, PROMOTIONS } from './fixed-entries';

type ProductText =
  | 'goToOldSiteText'
  | 'info_contact.chat'
  | 'kero.menu_item'
  | 'menu.back_to_the_old_version'
  | 'menu.home'
  | 'menu.offer'
  | 'ticket.velora.header'
  | 'title.live'
  | 'title.prize_contest';

/**
 * The phone's main menu: all pages and products in groups, including the entries that the operator has
 * configured.
 */
@Component({
  selector: 'qz-side-menu',
  imports: [LanguageSelect, MenuEntry, NgTemplateOutlet, TimeClock, ToggleTheme, TranslatePipe],
  templateUrl: './side-menu.html',
  styleUrl: './side-menu.css',
})
export class SideMenu {
  private readonly parameters = inject(ParameterUtils);
  private readonly properties = inject(AppSettings).properties;
  private readonly platform = inject(PlatformService);
  private readonly translate = inject(TranslateService);
  private readonly browser = inject(InAppBrowserService);
  private readonly infoPages = inject(InfoPages);
  private readonly chat = inject(SprinklrChatService);
  private readonly analytics = inject(GoogleAnalyticsService);
  private readonly nav = inject(NavController);
  private readonly drawers = inject(Drawers);
  private readonly casino = inject(CasinoMenuEntries);
  private readonly toolbar = inject(ToolbarService);
  private readonly images = inject(ImageService);
  private readonly scanner = inject(SnapOddsService);

  private readonly language = toSignal(inject(LocaleStateService).localeState);
  private readonly current = toSignal(inject(NavService).getCurrentRouteUrlAsObservable());
  private readonly lobbyItems = toSignal(this.toolbar.getToolbarStackConfiguration());
  private readonly lobbyInfoMap = toSignal(inject(LobbyService).getILobbiesInfo(), { initialValue: null });
  private readonly prizeGame = toSignal(inject(TranslationsService).getPrizeGameObservable());
  private readonly hasFlashBets = toSignal(inject(KeroService).areEventsAvailableObservable());
  private readonly isScannerReady = toSignal(this.scanner.isReadyAsObservable());

  protected readonly telephone = this.valueOf('externalLinks.telephone');
  protected readonly version = this.platform.isNative() ? AppVersion : (this.properties?.version ?? '');

  private readonly oldSiteLink = this.valueOf('externalLinks.oldSiteLink');

  protected readonly groups = computed(() =>
    [
      omitMissing(
        this.isOn('enableContestForDevices') && this.page('CONTEST', 'icon-contest', this.contestTitle()),
      ),
      omitMissing(
        this.isOn('goToOldSiteButton') && {
          name: this.text('goToOldSiteText'),
          icon: 'icon-old-web',
          open: () => this.oldSiteLink && this.browser.openExternalLinkInDefaultBrowser(this.oldSiteLink),
        },
      ),
      [this.page('HOME', 'icon-home', this.text('menu.home'))],
      this.products(),
      this.fixedLinks(PROMOTIONS),
      this.fixedLinks(PREMATCH_PAGES),
      [...this.fixedLinks(RESULT_PAGES), ...this.oldVersion()],
    ].filter((group) => group.length),
  );
  protected readonly information = computed(() => this.fixedLinks(INFORMATION));
  protected readonly contacts = computed(() => {
    const entry = { name: this.text('info_contact.chat'), icon: 'icon-chat-help' };
    return omitMissing(
      this.chat.hasLink() && { ...entry, open: () => this.chat.openLink() },
      this.chat.isEnabled() && {
        ...entry,
        // The chat widget covers the page but not the menu, so close the menu.
        open: () => {
          this.chat.open();
          this.drawers.close();
        },
      },
    );
  });

  protected isSelected({ address }: MenuLink): boolean {
    return !!address && address === this.current()?.currentRoute;
  }

  /** Opens the entry. The menu closes only if a page of the application opens. */
  protected follow(event: Event, { address, open }: MenuLink): void {
    event.preventDefault();
    if (!address) return open?.();
    if (address === `/${AppNavigationRoutes.HOME}`) void this.nav.navigateRoot(address);
    else void this.nav.navigateForward(address);
    this.drawers.close();
  }

  protected handlePhoneClick(): void {
    if (this.telephone) this.analytics.sendPhoneEvent(this.telephone);
  }

  private products(): MenuLink[] {
    const hasScanner = this.scanner.isEnabled() && this.isScannerReady();
    return [
      this.page('LIVE_OFFER', 'icon-live', this.text('title.live')),
      this.page('OFFER', 'icon-betting', this.text('menu.offer')),
      ...omitMissing(hasScanner && this.page('SNAP_ODDS', 'icon-camera', 'TV')),
      ...this.casino.all(),
      ...(this.lobbyItems() ?? []).map((slot) => this.configuredLink(slot)),
      ...omitMissing(
        this.isOn('enableTicketVelora') &&
          this.page('TIKET_VELORA', 'icon-ticket', this.text('ticket.velora.header')),
        this.hasFlashBets() && this.page('KERO_SPORTS', 'icon-kero', this.text('kero.menu_item')),
        this.casino.hasPinPoker() && this.page('POKER', 'icon-casino', 'POKER'),
        this.casino.isEnableProvider('ODDIN') && this.page('ODDIN', 'icon-oddin', 'Esports'),
      ),
    ];
  }

  private configuredLink(slot: ToolbarSlot): MenuLink {
    return {
      name: slot.caption ?? '',
      icon: 'icon-virtual',
      picture: slot.iconId == null ? null : this.images.getImageForResourceId(String(slot.iconId)),
      open: () => {
        this.toolbar.processToolbarNavigation(slot, this.lobbyInfoMap());
        this.drawers.close();
      },
    };
  }

  private fixedLinks(entries: readonly FixedEntry[]): MenuLink[] {
    return entries.filter((entry) => this.isShown(entry)).map((entry) => this.toMenuLink(entry));
  }

  private isShown({ link, needsLink, switchedBy }: FixedEntry): boolean {
    const address = link && this.valueOf(link);
    const isLinkThere = !needsLink || (needsLink === 'set' ? !!address : address != null);
    return isLinkThere && (!switchedBy || this.isOn(switchedBy));
  }

  private toMenuLink({ text, icon, route, link }: FixedEntry): MenuLink {
    const name = this.text(text);
    return route
      ? this.page(route, icon, name)
      : { name, icon, open: () => link && this.infoPages.open(link) };
  }

  private oldVersion(): MenuLink[] {
    const link = this.oldSiteLink;
    if (!link || this.platform.isNative()) return [];
    const name = this.text('menu.back_to_the_old_version');
    return [{ name, icon: 'icon-old-web', open: () => this.browser.openExternalLinkInApp(link) }];
  }

  private page(route: NavigationRouteName, icon: string, name: string): MenuLink {
    return { name, icon, address: `/${AppNavigationRoutes[route]}` };
  }

  private contestTitle(): string {
    const usesPrizeGame = this.valueOf('contestTitle') === 't';
    return usesPrizeGame ? (this.prizeGame() ?? '') : this.text('title.prize_contest');
  }

  private valueOf(parameter: string): string | null | undefined {
    return this.parameters.getIcParameterValue(parameter);
  }

  private isOn(parameter: string): boolean {
    return this.parameters.isIcParameterOn(parameter);
  }

  /** Reads `language` so that the text is translated again when the language changes. */
  private text(key: ProductText | FixedEntry['text']): string {
    this.language();
    return this.translate.instant(key);
  }
}

function omitMissing(...all: readonly (MenuLink | false | undefined)[]): MenuLink[] {
  return all.filter((entry) => !!entry);
}
