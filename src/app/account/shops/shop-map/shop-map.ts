import {
  Component,
  DestroyRef,
  type ElementRef,
  afterNextRender,
  booleanAttribute,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { first } from 'rxjs';
import { type DevicePosition, GeolocationService } from '../../../core/device/geolocation-service';
import { PlatformService } from '../../../core/device/platform-service';
import { OverlayService } from '../../../core/overlays/overlay-service';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import { LoadingSpinner } from '../../../shared-ui/loading-spinner/loading-spinner';
import { GoogleMapsService, MarkerType, pointOf, titleOf } from '../google-maps-service';
import type { Place } from '../maps-script';

/** Names of the operator's shops. */
const NAMES = ['Korvan', 'Kor Van'];
const SEARCH = {
  query: { name: 'Korvan', rankBy: 'distance' },
  fields: ['name', 'geometry', 'distance'],
  name: 'Korvan',
  rankby: 'distance',
  radius: 10_000,
};
/** A rough position is enough, and is found faster. */
const POSITION_OPTIONS: PositionOptions = { timeout: 20_000, enableHighAccuracy: false };

/** Shows the operator's shops near the user, on a map and as a list. */
@Component({
  selector: 'qz-shop-map',
  imports: [LoadingSpinner, TranslatePipe],
  templateUrl: './shop-map.html',
  styleUrl: './shop-map.css',
})
export class ShopMap {
  /** Whether the map is the main content of the page, not an addition below a form. */
  readonly isMain = input(false, { transform: booleanAttribute });

  protected readonly isShown = signal(false);
  protected readonly isLoading = signal(false);
  protected readonly places = signal<readonly Place[]>([]);

  private readonly maps = inject(GoogleMapsService);
  private readonly geolocation = inject(GeolocationService);
  private readonly overlays = inject(OverlayService);
  private readonly translate = inject(TranslateService);
  private readonly isNative = inject(PlatformService).isNative();
  private readonly isDesktop = inject(ViewTypeService).isViewTypeDesktop();
  private view: ((place: Place) => void) | undefined;
  private readonly destroyRef = inject(DestroyRef);
  private readonly area = viewChild.required<ElementRef<HTMLElement>>('area');

  constructor() {
    this.destroyRef.onDestroy(() => this.maps.cancelChecker());
    // The map needs its element in the DOM.
    afterNextRender(() => {
      if (!this.isMain()) this.maps.startChecker();
      this.maps
        .getLocationStatusChanged()
        .pipe(takeUntilDestroyed(this.destroyRef))
        .subscribe((hasPermission) => {
          if (hasPermission) void this.locate();
          else void this.showAlert('geo_location.turn_off_error');
        });
      this.maps
        .isMapInitializedAsObservable()
        .pipe(first(), takeUntilDestroyed(this.destroyRef))
        .subscribe(() => void this.locate());
    });
  }

  /** Zooms the map so that it shows both the user and the shop. */
  protected handleLocationClick(place: Place): void {
    this.view?.(place);
    this.maps.sendBettingLocationClick(titleOf(place));
  }

  private async locate(): Promise<void> {
    this.isShown.set(true);
    this.isLoading.set(true);
    const position = await this.position();
    this.isLoading.set(false);
    this.isShown.set(!!position);
    // The user may have left the page meanwhile.
    if (!position || this.destroyRef.destroyed) return;
    if (this.isMain()) this.maps.startChecker();
    this.loadMap(position);
  }

  /** Returns `null` if the position is not available. */
  private async position(): Promise<DevicePosition | null> {
    const mayAsk = this.isNative
      ? !this.isMain() || (await this.geolocation.requestPermission())
      : 'geolocation' in navigator;
    if (!mayAsk) {
      await this.showAlert('geo_location.not_supported');
      return null;
    }
    const options = this.isNative ? { ...POSITION_OPTIONS, maximumAge: this.isMain() ? 60_000 : 0 } : {};
    return this.geolocation.getCurrentLocation(options).catch(() => null);
  }

  private loadMap(position: DevicePosition): void {
    const { Map: MapView, LatLngBounds } = this.maps.script();
    const center = pointOf(position);
    const map = new MapView(this.area().nativeElement, {
      center,
      zoom: 17,
      streetViewControl: false,
      // Nothing else on the page scrolls, so the mouse wheel can zoom the map.
      ...(this.isMain() && this.isDesktop && { gestureHandling: 'greedy' }),
    });
    this.view = ({ geometry }) => {
      const bounds = new LatLngBounds();
      [center, geometry.location].forEach((point) => bounds.extend(point));
      map.fitBounds(bounds);
    };
    this.maps.addMarkerJS(position, map, MarkerType.LOCATION);
    this.maps.searchPlaces(map, { ...SEARCH, location: center }, (found, status) => {
      if (status !== 'OK') return;
      const places = (found ?? []).filter((place) => this.maps.isValidLocation(NAMES, place));
      this.maps.showPlacesOnMap(map, places);
      this.places.set(places);
      if (places[0]) this.view?.(places[0]);
    });
  }

  private async showAlert(text: 'geo_location.turn_off_error' | 'geo_location.not_supported'): Promise<void> {
    await this.overlays.alert({ message: this.translate.instant(text) });
  }
}
