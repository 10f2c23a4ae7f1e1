import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { expect, it } from 'vitest';
import { type ImageSet, ImageService } from '../images/image-service';
import { Storage } from '../session/storage';
import { AppSettings } from '../settings/app-settings';
import { LandingPromoService } from './landing-promo-service';

const HOUR = 3600000;

it.each([
  ['never', null, undefined, true],
  ['23 hours ago', 23, undefined, false],
  ['25 hours ago', 25, undefined, true],
  ['3 hours ago, due every 2 hours', 3, '2', true],
])('shows the popup only when it is due: last shown %s', async (_, hoursAgo, period, isDue) => {
  const images = new Subject<ImageSet>();
  TestBed.configureTestingModule({
    providers: [{ provide: ImageService, useValue: { getCommercialImages: () => images } }],
  });
  TestBed.inject(AppSettings).icParams = { commercialPopupShowingPeriod: period };
  if (hoursAgo) await TestBed.inject(Storage).set('imageLastShowingTime', Date.now() - hoursAgo * HOUR);

  const promo = TestBed.inject(LandingPromoService);
  const published: unknown[] = [];
  promo.openPromoImageSubject().subscribe((list) => published.push(list));
  const decided = promo.initializePromo();
  const ImageWithTranslations = [{ iImage: { id: 1, fileType: '.png' } }];
  images.next({ ImageWithTranslations });
  await decided;
  expect(published).toEqual([null, ...(isDue ? [ImageWithTranslations] : [])]);
});
