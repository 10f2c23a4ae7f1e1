import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { GameplayService } from '../../casino/games/gameplay-service';
import { InAppBrowserService } from '../../core/device/in-app-browser-service';
import { ImageService } from '../../core/images/image-service';
import { AuthStateService } from '../../core/session/auth-state-service';
import { LocaleStateService } from '../../core/texts/locale-state-service';
import { BannerNavigationService } from '../../routing/banner-navigation-service';
import { BannerFrame } from './banner-frame';

const startProvider = vi.fn();
const openExternalLinkInDefaultBrowser = vi.fn();
const openExternalLinkInModal = vi.fn();
const processPageNavigation = vi.fn();
let isAuthenticated = false;

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: ImageService, useValue: { getImageSrc: (id: number, type: string) => `/${id}${type}` } },
      { provide: GameplayService, useValue: { startProvider } },
      { provide: AuthStateService, useValue: { isAuthenticated: () => isAuthenticated } },
      {
        provide: InAppBrowserService,
        useValue: { openExternalLinkInDefaultBrowser, openExternalLinkInModal },
      },
      { provide: BannerNavigationService, useValue: { processPageNavigation } },
      { provide: LocaleStateService, useValue: { getLocale: () => 'sr' } },
    ],
  });
});
afterEach(() => vi.useRealTimers());

function show(...banners: { casinoGame?: object; externalLink?: string; target?: string }[]) {
  const frame = TestBed.createComponent(BannerFrame);
  const images = banners.map(({ casinoGame, ...image }, i) => ({
    casinoGame,
    iImage: { id: i + 1, fileType: '.png', ...image },
  }));
  frame.componentRef.setInput('bannersData', { ImageWithTranslations: images });
  frame.detectChanges();
  const element: HTMLElement = frame.nativeElement;
  return {
    picture: () => {
      frame.detectChanges();
      return element.querySelector('img')?.getAttribute('src');
    },
    tap: () => element.querySelector('button')!.click(),
  };
}

it('shows its pictures in turn, the second one first', () => {
  const { picture } = show({}, {}, {});
  const seen = [picture()];
  for (let i = 0; i < 3; i++) {
    vi.advanceTimersByTime(5000);
    seen.push(picture());
  }
  expect(seen).toEqual(['/2.png', '/3.png', '/1.png', '/2.png']);
  expect(show({}).picture()).toBe('/1.png');
  expect(show().picture()).toBeUndefined();
});

it.each([
  ['a user plays for money', true, true, false],
  ['a guest tries the game', false, true, true],
  ['a guest is asked to log in where there is nothing to try', false, false, false],
])('starts the game of a banner: %s', (_, loggedIn, demoAvailable, demo) => {
  isAuthenticated = loggedIn;
  const casinoGame = { gameId: 'seven', provider: 'FAZI', demoAvailable };
  show({ casinoGame, externalLink: 'https://x.example' }).tap();
  expect(startProvider).toHaveBeenCalledExactlyOnceWith(demo, true, { casinoGame, demo });
  expect(openExternalLinkInDefaultBrowser).not.toHaveBeenCalled();
});

it.each([
  [undefined, openExternalLinkInDefaultBrowser],
  ['EXTERNAL', openExternalLinkInDefaultBrowser],
  ['POP_UP', openExternalLinkInModal],
  ['INTERNAL', processPageNavigation],
])('opens a link with the target %s in its way', (target, way) => {
  show({ externalLink: 'https://x.example/$lang$', target }).tap();
  expect(way).toHaveBeenCalledExactlyOnceWith('https://x.example/sr');
});
