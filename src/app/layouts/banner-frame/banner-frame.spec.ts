import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { GameplayService } from '../../casino/games/gameplay-service';
import { ImageService } from '../../core/images/image-service';
import { PictureLinks } from '../../offer-view/picture-links';
import { BannerFrame } from './banner-frame';

const startGame = vi.fn();
const openLink = vi.fn();

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: ImageService, useValue: { getImageSrc: (id: number, type: string) => `/${id}${type}` } },
      { provide: GameplayService, useValue: { startGame } },
      { provide: PictureLinks, useValue: { openLink } },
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

it('rotates its pictures, starting with the second one', () => {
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

it('starts the casino game of a banner, even if the banner also has a link', () => {
  const casinoGame = { gameId: 'seven', provider: 'FAZI' };
  show({ casinoGame, externalLink: 'https://x.example' }).tap();
  expect(startGame).toHaveBeenCalledExactlyOnceWith(casinoGame, 'login');
  expect(openLink).not.toHaveBeenCalled();
});

it('opens the link of a banner without a game', () => {
  show({ externalLink: 'https://x.example', target: 'POP_UP' }).tap();
  expect(openLink).toHaveBeenCalledExactlyOnceWith('https://x.example', 'POP_UP');
});
