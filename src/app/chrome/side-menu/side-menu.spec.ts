import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslateService, provideTranslateService } from '@ngx-translate/core';
import { BehaviorSubject, NEVER, of } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { GoogleAnalyticsService } from '../../analytics/google-analytics-service';
import { LobbyService } from '../../casino/lobbies/lobby-service';
import { InAppBrowserService } from '../../core/device/in-app-browser-service';
import { AppSettings } from '../../core/settings/app-settings';
import { LanguageService } from '../../core/texts/language-service';
import { LocaleStateService } from '../../core/texts/locale-state-service';
import { TranslationsService } from '../../core/texts/translations-service';
import { KeroService } from '../../live/flash-bets/kero-service';
import { SnapOddsService } from '../../prematch-screens/snap-odds-service';
import { NavService } from '../../routing/nav-service';
import { ToolbarService } from '../../toolbar/toolbar-service';
import { CasinoMenuEntries } from '../../casino/casino-menu-entries';
import { Drawers } from '../drawers';
import { LanguageChange } from '../language-change';
import { SideMenu } from './side-menu';

describe('SideMenu', () => {
  const openExternalLinkInModal = vi.fn();
  const openExternalLinkInDefaultBrowser = vi.fn();
  const processToolbarNavigation = vi.fn();
  const navigateForward = vi.fn();
  const close = vi.fn();
  const prizeGame = new BehaviorSubject<string | null>(null);
  const football = { type: 'SPORT', caption: 'Football', params: { SPORT_ID: 'S' } };

  beforeEach(() => {
    vi.resetAllMocks();
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: NavController, useValue: { navigateForward } },
        { provide: Drawers, useValue: { close } },
        { provide: GoogleAnalyticsService, useValue: {} },
        {
          provide: InAppBrowserService,
          useValue: { openExternalLinkInDefaultBrowser, openExternalLinkInModal },
        },
        { provide: LanguageChange, useValue: {} },
        { provide: LanguageService, useValue: { getLanguages: () => of(['sr', 'en']) } },
        { provide: KeroService, useValue: { areEventsAvailableObservable: () => of(false) } },
        { provide: LobbyService, useValue: { getILobbiesInfo: () => of({}) } },
        {
          provide: NavService,
          useValue: { getCurrentRouteUrlAsObservable: () => of({ currentRoute: '/' }) },
        },
        { provide: TranslationsService, useValue: { getPrizeGameObservable: () => prizeGame } },
        {
          provide: SnapOddsService,
          useValue: { isEnabled: () => false, isReadyAsObservable: () => NEVER },
        },
        {
          provide: CasinoMenuEntries,
          useValue: { all: signal([]), hasPinPoker: () => false, isEnableProvider: () => false },
        },
        {
          provide: ToolbarService,
          useValue: { getToolbarStackConfiguration: () => of([football]), processToolbarNavigation },
        },
      ],
    });
    TestBed.inject(TranslateService).use('en');
    TestBed.inject(LocaleStateService).setLocale('en');
  });

  async function menuWith(icParams: Readonly<Record<string, string>>) {
    Object.assign(TestBed.inject(AppSettings), { properties: { version: '4.1' }, icParams });
    const fixture = TestBed.createComponent(SideMenu);
    await fixture.whenStable();
    const element: HTMLElement = fixture.nativeElement;
    const row = (name: string) =>
      [...element.querySelectorAll<HTMLElement>('li > a, li > button')].find(
        ({ textContent }) => textContent.trim() === name,
      );
    return { fixture, element, row };
  }

  it.each([
    ['externalLinks.gameRules', undefined, 'header.submenu_rules', false],
    ['externalLinks.gameRules', '', 'header.submenu_rules', true],
    ['externalLinks.aboutUsHelp', '', 'footer.about_us', false],
    ['externalLinks.aboutUsHelp', '/about', 'footer.about_us', true],
    ['promoLink', undefined, 'promo.heading_title', true],
    ['showTermsAndPrivacy', 'false', 'registration.dialog_header.privacy', false],
    ['showTermsAndPrivacy', 'true', 'registration.dialog_header.privacy', true],
  ])('with %s set to "%s", has the entry %s: %s', async (parameter, value, name, isThere) => {
    const { row } = await menuWith(value === undefined ? {} : { [parameter]: value });
    expect(!!row(name)).toBe(isThere);
  });

  it.each([
    ['/promo', '/promo?lang=en'],
    ['/$lang$/promo/$lang$', '/en/promo/$lang$'],
    ['', null],
  ])('opens the external page %s as %s, without closing the menu', async (promoLink, address) => {
    const { row } = await menuWith({ promoLink });
    row('promo.heading_title')!.click();
    expect(openExternalLinkInModal.mock.calls).toEqual(address ? [[address]] : []);
    expect(close).not.toHaveBeenCalled();
  });

  it('closes when a page or a configured entry is opened', async () => {
    const { row } = await menuWith({});
    row('title.live')!.click();
    expect(navigateForward).toHaveBeenCalledOnce();
    row('Football')!.click();
    expect(processToolbarNavigation).toHaveBeenCalledExactlyOnceWith(football, {});
    expect(close).toHaveBeenCalledTimes(2);
  });

  it('shows an entry for the linked chat and one for the chat widget', async () => {
    const link = { showLiveChat: 'true', live_chat_link: '/chat' };
    const widget = { 'sprinklr.enabled': 'true', 'sprinklr.appId': 'app' };
    const chats = async (icParams: Readonly<Record<string, string>>) =>
      [...(await menuWith(icParams)).element.querySelectorAll<HTMLElement>('li > button')].filter(
        ({ textContent }) => textContent.trim() === 'info_contact.chat',
      );
    expect([await chats(link), await chats(widget), await chats({})].map(({ length }) => length)).toEqual([
      1, 1, 0,
    ]);
    const chat = vi.fn();
    vi.stubGlobal('sprChat', chat);
    const both = await chats({ ...link, ...widget });
    both[0]!.click();
    expect(openExternalLinkInDefaultBrowser).toHaveBeenCalledExactlyOnceWith('/chat');
    expect(close).not.toHaveBeenCalled();
    both[1]!.click();
    expect(close).toHaveBeenCalledOnce();
    expect(chat).toHaveBeenCalledExactlyOnceWith('open');
  });

  it('uses the name of the prize game for the contest once it is loaded', async () => {
    const { fixture, row } = await menuWith({ enableContestForDevices: 'true', contestTitle: 't' });
    expect(row('Golden Round')).toBeUndefined();
    prizeGame.next('Golden Round');
    await fixture.whenStable();
    expect(row('Golden Round')).toBeDefined();
  });
});
