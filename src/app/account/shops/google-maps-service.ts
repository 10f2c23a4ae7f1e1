import { Service, inject } from '@angular/core';
import { type Observable, ReplaySubject, Subject, type Subscription, timer } from 'rxjs';
import { type DevicePosition, GeolocationService } from '../../core/device/geolocation-service';
import { PlatformService } from '../../core/device/platform-service';
import { environment } from '../../core/settings/environment';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { addScript, pageGlobals, withQuery } from '../../third-party/page-elements';
import type { MapsScript, Place, ShopsMap } from './maps-script';

export const MarkerType = { LOCATION: 0, OBJECT: 1 } as const;
export type MarkerType = (typeof MarkerType)[keyof typeof MarkerType];

/** Interval in ms for checking the location permission. */
const CHECK_INTERVAL = 5000;
const MARKER_ICONS = {
  [MarkerType.LOCATION]: 'assets/img/svg/arrow-direction.svg',
  [MarkerType.OBJECT]: 'assets/img/svg/point.svg',
};

/**
 * Loads the external maps script, and shows the operator's shops on its maps. The script is loaded with the
 * first map.
 */
@Service()
export class GoogleMapsService {
  private readonly geolocation = inject(GeolocationService);
  private readonly platform = inject(PlatformService);
  private readonly parameters = inject(ParameterUtils);

  private readonly ready = new ReplaySubject<true>(1);
  private readonly locationStatus = new ReplaySubject<boolean>(1);
  private readonly clicks = new Subject<string>();
  private isLocationMissing = false;
  private checker: Subscription | undefined;

  isMapInitializedAsObservable(): Observable<boolean> {
    this.load();
    return this.ready;
  }

  /** Emits `false` when the location permission is lost, and `true` when it is back. */
  getLocationStatusChanged(): Observable<boolean> {
    return this.locationStatus;
  }

  /** Checks only in the app, where the permission can be lost unnoticed. */
  startChecker(): void {
    if (!this.platform.isNative() || this.checker) return;
    this.checker = timer(0, CHECK_INTERVAL).subscribe(() => void this.checkLocation());
  }

  cancelChecker(): void {
    this.checker?.unsubscribe();
    this.checker = undefined;
  }

  async checkLocation(): Promise<void> {
    const isMissing = !(await this.geolocation.requestPermission());
    if (isMissing === this.isLocationMissing) return;
    this.isLocationMissing = isMissing;
    this.locationStatus.next(!isMissing);
  }

  searchPlaces(
    map: ShopsMap,
    request: object,
    callback: (places: readonly Place[] | null, status: string) => void,
  ): void {
    const { places } = this.script();
    if (places) new places.PlacesService(map).nearbySearch(request, callback);
  }

  showPlacesOnMap(map: ShopsMap, places: readonly Place[]): void {
    for (const place of places) this.addMarkerJS(place, map, MarkerType.OBJECT);
  }

  addMarkerJS(subject: Place | DevicePosition, map: ShopsMap, kind: MarkerType): void {
    const { Marker, InfoWindow, Point, Size } = this.script();
    const icon = {
      url: MARKER_ICONS[kind],
      size: new Size(71, 71),
      origin: new Point(0, 0),
      anchor: new Point(17, 34),
      scaledSize: new Size(25, 25),
    };
    if ('coords' in subject) {
      void new Marker({ map, icon, position: pointOf(subject) });
      return;
    }
    const title = titleOf(subject);
    const marker = new Marker({ map, icon, title, position: subject.geometry.location });
    const content = document.createElement('div');
    content.className = 'info-map-window';
    content.textContent = title;
    const window = new InfoWindow({ content });
    marker.addListener('click', () => {
      window.open({ map, anchor: marker });
      this.sendBettingLocationClick(title);
    });
  }

  /** Returns whether the place has one of the names: all words of a name must occur in the place's name. */
  isValidLocation(names: readonly string[], { name }: Pick<Place, 'name'>): boolean {
    const lowerCaseName = name.toLowerCase();
    return names.some((wanted) =>
      wanted
        .toLowerCase()
        .split(' ')
        .every((word) => lowerCaseName.includes(word)),
    );
  }

  sendBettingLocationClick(text: string): void {
    this.clicks.next(text);
  }

  getBettingLocationClickObservable(): Observable<string> {
    return this.clicks.asObservable();
  }

  script(): MapsScript {
    return (pageGlobals()['google'] as { readonly maps: MapsScript }).maps;
  }

  private load(): void {
    const host = this.parameters.getIcParameterValue('thirdPartyHost.maps');
    if (!host) return;
    pageGlobals()['mapInit'] = () => this.ready.next(true);
    const key = this.getApiKey();
    const callback = 'mapInit';
    const address = `${host}/maps/api/js`;
    addScript(
      key ? withQuery(address, { key, callback, libraries: 'places' }) : withQuery(address, { callback }),
      { attributes: { id: 'googleMaps' } },
    );
  }

  private getApiKey(): string | null | undefined {
    const own = this.platform.isNative() && environment.GOOGLE_MAPS_API_KEY;
    return own || this.parameters.getIcParameterValue('googleMaps.apiKey');
  }
}

export function pointOf({ coords }: DevicePosition) {
  return { lat: coords.latitude, lng: coords.longitude };
}

export function titleOf({ name, vicinity }: Pick<Place, 'name' | 'vicinity'>): string {
  return `${name} ${vicinity}`;
}
