import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { ImageEntry } from '../../../core/images/image-records';
import { Modals } from '../../../core/overlays/modals';
import { PictureLinks } from '../../../offer-view/picture-links';
import { LandingPromo } from './landing-promo';

const dismiss = vi.fn();
const open = vi.fn();
const pictures = [{ iImage: { id: 1, externalLink: 'https://x.example' } }, { iImage: { id: 2 } }];

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  const hasLink = ({ iImage }: ImageEntry) => !!iImage.externalLink;
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: Modals, useValue: { dismiss } },
      { provide: PictureLinks, useValue: { hasLink, open } },
    ],
  });
});
afterEach(() => vi.useRealTimers());

function show() {
  const popup = TestBed.createComponent(LandingPromo);
  popup.componentRef.setInput('images', pictures);
  popup.componentRef.setInput('imageUrls', ['/1.png', '/2.png']);
  popup.componentRef.setInput('timeout', 8000);
  popup.detectChanges();
  const element: HTMLElement = popup.nativeElement;
  const after = (time: number) => {
    vi.advanceTimersByTime(time);
    popup.detectChanges();
    return [element.querySelector('img')!.getAttribute('src'), !!element.querySelector('.close')];
  };
  return { after, tap: () => element.querySelector<HTMLElement>('.picture')!.click() };
}

it('shows the images one after the other, and can be closed after the first', () => {
  const { after } = show();
  expect([after(7999), after(1), after(8000)]).toEqual([
    ['/1.png', false],
    ['/2.png', true],
    ['/1.png', true],
  ]);
});

it('closes when an image with a link is tapped, but not for one without', async () => {
  const { after, tap } = show();
  tap();
  await vi.waitFor(() => expect(open).toHaveBeenCalledExactlyOnceWith(pictures[0]));
  after(8000);
  tap();
  expect(dismiss).toHaveBeenCalledTimes(1);
});
