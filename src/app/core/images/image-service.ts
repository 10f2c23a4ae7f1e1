import { DOCUMENT, Service, inject } from '@angular/core';
import { EMPTY, type Observable, ReplaySubject, catchError, merge, takeUntil } from 'rxjs';
import { pathOf } from '../requests/path-of';
import { VudoApi } from '../requests/vudo-api';
import { responseOrNull } from '../session/response-of';
import { LatestResponse } from '../session/latest-response';
import { AppSettings } from '../settings/app-settings';
import { ParameterUtils } from '../settings/parameter-utils';
import type { JackpotBanner } from '../settings/structured-parameters';
import { ViewTypeService } from '../view-type/view-type-service';
import { sortImages } from './fresh-images';
import type { ImageEntry, ImageRequest, ImageSet, LeftBanners, RightBanners } from './image-records';
import { IMAGE_TYPES, type ImageType } from './image-types';

export type { ImageEntry, ImageSet, LeftBanners, RightBanners };

type ImageSets = Partial<Record<ImageType, ImageSet>>;

/** Loads the operator's images: all types in one request, published by type. */
@Service()
export class ImageService {
  /** The latest images of each type. */
  readonly getHomeImages = () => this.imagesOf('HOME');
  readonly getLandingPageImages = () => this.imagesOf('LANDING_PAGE');
  readonly getLandingPageImagesBanner1 = () => this.imagesOf('LANDING_PAGE_BANNER_1');
  readonly getLandingPageImagesBanner2 = () => this.imagesOf('LANDING_PAGE_BANNER_2');
  readonly getLandingPageImagesBanner3 = () => this.imagesOf('LANDING_PAGE_BANNER_3');
  readonly getCommercialImages = () => this.imagesOf('COMMERCIAL');
  /** Thousands of images that only the casino shows, so they are requested on the first subscription. */
  readonly getCasinoGameImages = () => this.gameImages.asObservable();
  readonly getLiveCasinoImages = () => this.imagesOf('LIVECASINO');
  readonly getVirtualImages = () => this.imagesOf('VIRTUAL');
  readonly getCasinoImages = () => this.imagesOf('CASINO');
  readonly getTopgameImages = () => this.imagesOf('TOPGAME');
  readonly getSlotInLobbyBannerImages = () => this.imagesOf('SLOT_IN_LOBBY_BANNER');
  readonly getLiveInLobbyBannerImages = () => this.imagesOf('LIVE_IN_LOBBY_BANNER');
  readonly getVirtualInLobbyBannerImages = () => this.imagesOf('VIRTUAL_IN_LOBBY_BANNER');
  readonly getCasinoBackgroundImages = () => this.imagesOf('CASINO_BACKGROUND');
  readonly getVirtualLobbyBackgroundImages = () => this.imagesOf('VIRTUAL_LOBBY_BACKGROUND');
  readonly getTournamentBackgroundImages = () => this.imagesOf('TOURNAMENT_BACKGROUND');
  readonly getUniversalBackgroundImage = () => this.imagesOf('UNIVERSAL_LOBBY_BACKGROUND');
  readonly getUniversalBannerImages = () => this.imagesOf('UNIVERSAL_LOBBY');
  readonly getUniversalTopgameImage = () => this.imagesOf('UNIVERSAL_TOP_GAME');
  readonly getVirtualTopgameImage = () => this.imagesOf('VIRTUAL_TOP_GAME');

  /** Load the images of a single type. */
  readonly pollHomeImages = this.pollOf('HOME');
  readonly pollLandingPageImages = this.pollOf('LANDING_PAGE');
  readonly pollCommercialImages = this.pollOf('COMMERCIAL');
  readonly pollCasinoImages = this.pollOf('CASINO');
  readonly pollLiveCasinoImages = this.pollOf('LIVECASINO');
  readonly pollVirtualImages = this.pollOf('VIRTUAL');
  readonly pollTopgameImages = this.pollOf('TOPGAME');
  readonly pollSlotInLobbyBannerImages = this.pollOf('SLOT_IN_LOBBY_BANNER');
  readonly pollLiveInLobbyBannerImages = this.pollOf('LIVE_IN_LOBBY_BANNER');
  readonly pollVirtualInLobbyBannerImages = this.pollOf('VIRTUAL_IN_LOBBY_BANNER');

  readonly sortImages = sortImages;

  private readonly api = inject(VudoApi);
  private readonly document = inject(DOCUMENT);
  private readonly settings = inject(AppSettings);
  private readonly parameters = inject(ParameterUtils);
  private readonly viewType = inject(ViewTypeService);

  private readonly sets = new Map<ImageType, ReplaySubject<ImageSet>>();
  private readonly rightBanners = new ReplaySubject<RightBanners>(1);
  private readonly leftBanners = new ReplaySubject<LeftBanners>(1);
  private readonly polled = new LatestResponse<ImageSets>('the images');
  private readonly gameImages = new LatestResponse<ImageSet>('the casino game images', {
    onlyIfSubscribed: true,
  });

  constructor() {
    this.polled.asObservable().subscribe((sets) => this.publish(sets));
  }

  pollAllImages(deviceType: string, ignoreMatches: boolean): void {
    if (this.isUsingLegacyCasinoImages()) this.pollCasinoGameImages(deviceType, ignoreMatches);
    const types = IMAGE_TYPES.filter((type) => type !== 'CASINOGAME');
    const requests = types.map((imageType) => ({
      imageType,
      deviceType: imageType === 'HOME' ? this.homeDevice(deviceType) : deviceType,
      recommended: false,
      ignoreMatches,
    }));
    this.polled.poll(this.getAllImages(requests));
  }

  pollCasinoGameImages(deviceType: string, ignoreMatches: boolean): void {
    this.gameImages.poll(this.getImages('CASINOGAME', deviceType, false, ignoreMatches));
  }

  /** Like `getHomeImages`, but requests the home images separately if none are loaded yet. */
  getOrLoadHomeImages(): Observable<ImageSet> {
    const isDesktop = this.viewType.getViewTypeValueForFeature('images') === 'DESKTOP';
    const request = this.getImages('HOME', this.homeDevice(isDesktop ? 'D' : 'M'), false, true);
    const published = this.getHomeImages();
    const requestUntilPublished = request.pipe(
      takeUntil(published),
      catchError(() => EMPTY),
    );
    return merge(published, requestUntilPublished);
  }

  getAllImages(requests: readonly ImageRequest[]): Observable<ImageSets> {
    return this.api.post('/async/allImages.json', requests);
  }

  getRightBannerImages(): Observable<RightBanners> {
    return this.rightBanners.asObservable();
  }

  getLeftBannerImages(): Observable<LeftBanners> {
    return this.leftBanners.asObservable();
  }

  getImages(
    imageType: ImageType,
    deviceType: string,
    recommended: boolean,
    ignoreMatches: boolean,
  ): Observable<ImageSet> {
    return this.api.get('/async/images.json', { imageType, deviceType, recommended, ignoreMatches });
  }

  async pollRightBannerImages(deviceType: string, ignoreMatches: boolean): Promise<void> {
    const banner = (type: ImageType) =>
      responseOrNull(this.getImages(type, deviceType, false, ignoreMatches));
    this.rightBanners.next({
      rightBanner1: await banner('RIGHT_BANNER_1'),
      rightBanner2: await banner('RIGHT_BANNER_2'),
      rightBanner3: await banner('RIGHT_BANNER_3'),
    });
  }

  getImageSrc(id: number | string, fileType: string): string {
    const design = this.parameters.getIcParameterValue('coreDesign');
    return this.api.addressOf(pathOf`/img/${design}/icimage_${id}${fileType}`);
  }

  getImageForResourceId(resourceId: string): string {
    return this.api.addressOf('/getImageFromResource.json', { resourceId });
  }

  getImageSportSrc(flag: string, size: string): string {
    const instance = this.settings.properties?.instanceCode;
    const isSvg = this.parameters.getIcParameterValue('flagImageFolder')?.startsWith('SVG');
    const path = isSvg ? pathOf`/flag/${flag || '389'}.svg` : pathOf`/image/${flag}/${size}.json`;
    return this.api.addressOf(path, { instance });
  }

  setLogo(device: string): void {
    this.addLogoStyle('logo-img', device, 'logo');
  }

  setLogoFooter(device: string): void {
    this.addLogoStyle('logo-img-footer', device, 'footer');
  }

  getConfigForJackpotBanner(
    name: string,
    map: ReadonlyMap<string, JackpotBanner> | null,
  ): JackpotBanner | null {
    return map?.get(name) ?? null;
  }

  isJackpotBannerActive(config: JackpotBanner | null): boolean {
    return config?.active ?? false;
  }

  getJackpotBannerOrderNumber(config: JackpotBanner | null): number {
    return config?.orderNumber ?? 0;
  }

  isUsingLegacyCasinoImages(): boolean {
    const sources = this.casinoImageSources();
    return !sources.length || sources.includes('casinoImages');
  }

  isUsingExternalCasinoImages(): boolean {
    const address = this.settings.properties?.['externalCasinoImagesURL'];
    return !!address && this.casinoImageSources().includes('external');
  }

  private homeDevice(deviceType: string): string {
    return (this.settings.properties?.['deviceTypeHomeImg'] as string | undefined) || deviceType;
  }

  private publish(sets: ImageSets): void {
    const home = sets.HOME;
    if (home?.ImageWithTranslations) {
      const fresh = ({ iImage }: ImageEntry) => !iImage.expireDate || iImage.expireDate >= Date.now();
      home.ImageWithTranslations = home.ImageWithTranslations.filter(fresh);
    }
    for (const type of Object.keys(sets) as ImageType[]) {
      if (IMAGE_TYPES.includes(type)) this.subjectOf(type).next(sets[type]!);
    }
    const banner = (type: ImageType) => sets[type] ?? null;
    this.rightBanners.next({
      rightBanner1: banner('RIGHT_BANNER_1'),
      rightBanner2: banner('RIGHT_BANNER_2'),
      rightBanner3: banner('RIGHT_BANNER_3'),
    });
    this.leftBanners.next({
      leftBanner1: banner('LEFT_BANNER_1'),
      leftBanner2: banner('LEFT_BANNER_2'),
      leftBanner3: banner('LEFT_BANNER_3'),
    });
  }

  private imagesOf(type: ImageType): Observable<ImageSet> {
    return this.subjectOf(type).asObservable();
  }

  private pollOf(type: ImageType): (deviceType: string, ignoreMatches: boolean) => Promise<void> {
    return async (deviceType, ignoreMatches) => {
      const set = await responseOrNull(this.getImages(type, deviceType, false, ignoreMatches));
      if (set) this.subjectOf(type).next(set);
    };
  }

  /**
   * Shows the logo once it has loaded. Until then, or if there is none, the elements show their text, the
   * operator's name.
   */
  private addLogoStyle(styleClass: string, device: string, type: string): void {
    const address = this.api.addressOf('/getLogo.json', { device, type });
    const logo = this.document.createElement('img');
    logo.onload = () => {
      const style = this.document.createElement('style');
      style.textContent = `.${styleClass} { background-image: url("${address}"); color: transparent; }`;
      this.document.head.append(style);
    };
    logo.src = address;
  }

  private subjectOf(type: ImageType): ReplaySubject<ImageSet> {
    if (!this.sets.has(type)) this.sets.set(type, new ReplaySubject(1));
    return this.sets.get(type)!;
  }

  private casinoImageSources(): string[] {
    return (
      this.parameters.getIcParameterValue('casinoImagesSourcePriority')?.split('#').filter(Boolean) ?? []
    );
  }
}
