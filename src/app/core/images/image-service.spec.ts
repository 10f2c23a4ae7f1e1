import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { beforeEach, describe, expect, it } from 'vitest';
import { AppSettings } from '../settings/app-settings';
import type { ImageEntry, ImageRequest, ImageSet, RightBanners } from './image-records';
import { ImageService } from './image-service';

describe('ImageService', () => {
  let images: ImageService;
  let settings: AppSettings;
  let http: HttpTestingController;

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
    images = TestBed.inject(ImageService);
    settings = TestBed.inject(AppSettings);
    http = TestBed.inject(HttpTestingController);
    settings.properties = { context: 'vudo' };
    settings.icParams = {};
  });

  const entry = (id: number, more: Partial<ImageEntry['iImage']> = {}): ImageEntry => ({
    iImage: { id, fileType: '.png', ...more },
  });
  const ids = (set: ImageSet | undefined) => set?.ImageWithTranslations.map(({ iImage }) => iImage.id);
  const request = () => http.expectOne((sent) => sent.url.endsWith('/async/allImages.json'));

  it('requests all types at once, the home page images with their own device type', () => {
    settings.properties = { context: 'vudo', deviceTypeHomeImg: 'MD' };
    images.pollAllImages('M', true);
    const sent = request().request.body as ImageRequest[];
    expect(sent).toHaveLength(26);
    expect(sent.flatMap(({ deviceType, imageType }) => (deviceType === 'MD' ? imageType : []))).toEqual([
      'HOME',
    ]);
  });

  it.each([
    [undefined, 1],
    ['', 1],
    ['external#casinoImages', 1],
    ['external', 0],
  ])(
    'requests the casino game images on the first subscription if the platform has them: %s',
    (casinoImagesSourcePriority, requests) => {
      settings.icParams = { casinoImagesSourcePriority };
      images.pollAllImages('M', true);
      const asked = () => http.match(({ params }) => params.get('imageType') === 'CASINOGAME');
      expect(asked()).toHaveLength(0);
      images.getCasinoGameImages().subscribe();
      expect(asked()).toHaveLength(requests);
    },
  );

  it('publishes each type, without expired home images, and always publishes the side banners', () => {
    let home: ImageSet | undefined;
    let right: RightBanners | undefined;
    images.getHomeImages().subscribe((set) => (home = set));
    images.getRightBannerImages().subscribe((banners) => (right = banners));
    images.pollAllImages('M', true);
    const expired = entry(1, { expireDate: Date.now() - 1 });
    const set = { ImageWithTranslations: [expired, entry(2), entry(3, { expireDate: Date.now() + 60000 })] };
    request().flush({ HOME: set, SOMETHING_ELSE: set });
    expect(ids(home)).toEqual([2, 3]);
    expect(right).toEqual({ rightBanner1: null, rightBanner2: null, rightBanner3: null });
  });

  it('requests the home images separately unless they are already loaded', () => {
    const seen: unknown[] = [];
    const alone = (sent: { url: string }) => sent.url.endsWith('/async/images.json');
    images.getOrLoadHomeImages().subscribe((set) => seen.push(ids(set)));
    http.expectOne(alone).flush({ ImageWithTranslations: [entry(1)] });
    images.pollAllImages('M', true);
    request().flush({ HOME: { ImageWithTranslations: [entry(1), entry(2)] } });
    images.getOrLoadHomeImages().subscribe((set) => seen.push(ids(set)));
    http.expectNone(alone);
    expect(seen).toEqual([[1], [1, 2], [1, 2]]);
  });

  it('publishes nothing after a failed request, and works again on the next one', () => {
    const seen: unknown[] = [];
    images.getCasinoImages().subscribe((set) => seen.push(set));
    images.pollAllImages('M', true);
    request().flush('', { status: 500, statusText: 'broken' });
    images.pollAllImages('M', true);
    request().flush({ CASINO: { ImageWithTranslations: [] } });
    expect(seen).toHaveLength(1);
  });

  it('publishes the left and right banners by their numbers', () => {
    const published: unknown[] = [];
    images.getLeftBannerImages().subscribe((banners) => published.push(banners));
    images.getRightBannerImages().subscribe((banners) => published.push(banners));
    const set = { ImageWithTranslations: [entry(1)] };
    images.pollAllImages('D', true);
    request().flush({ HOME: {}, LEFT_BANNER_2: set, RIGHT_BANNER_3: set });
    expect(published).toEqual([
      { rightBanner1: null, rightBanner2: null, rightBanner3: set },
      { leftBanner1: null, leftBanner2: set, leftBanner3: null },
    ]);
  });

  it('sorts by order number, entries without one last', () => {
    const set = {
      ImageWithTranslations: [entry(3, { orderNumber: 3 }), entry(9), entry(0, { orderNumber: 0 })],
    };
    expect(ids(images.sortImages(set))).toEqual([0, 3, 9]);
  });
});
