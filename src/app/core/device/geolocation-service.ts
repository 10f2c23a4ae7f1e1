/*
 * Reads the position through the Capacitor plugin in the native app and through
 * `navigator.geolocation` in a browser, where both permission methods return true without loading
 * the plugin.
 */
import { Service, inject } from '@angular/core';
import { PlatformService } from './platform-service';

export interface DevicePosition {
  readonly coords: { readonly latitude: number; readonly longitude: number };
}

interface LocationPermissions {
  readonly location: string;
  readonly coarseLocation: string;
}

/** Returns the position of the device. Browsers ask for the permission themselves when it is read. */
@Service()
export class GeolocationService {
  private readonly platform = inject(PlatformService);

  async isPermitted(): Promise<boolean> {
    if (!this.platform.isNative()) return true;
    const { Geolocation } = await import('@capacitor/geolocation');
    return bothGranted(await Geolocation.checkPermissions());
  }

  /**
   * Asks the user just when at least one of the two permissions is missing.
   */
  async requestPermission(): Promise<boolean> {
    if (await this.isPermitted()) return true;
    const { Geolocation } = await import('@capacitor/geolocation');
    return bothGranted(await Geolocation.requestPermissions({ permissions: ['location', 'coarseLocation'] }));
  }

  async getCurrentLocation(options: PositionOptions = { enableHighAccuracy: true }): Promise<DevicePosition> {
    if (!this.platform.isNative()) {
      // The browser's API takes callbacks. A refused permission or a timeout rejects the promise
      // with the browser's error.
      return new Promise((resolve, reject) =>
        navigator.geolocation.getCurrentPosition(resolve, reject, options),
      );
    }
    const { Geolocation } = await import('@capacitor/geolocation');
    return Geolocation.getCurrentPosition(options);
  }
}

/**
 * The coarse permission alone is not enough: `denied` for `location` with `granted` for
 * `coarseLocation` gives false.
 */
function bothGranted({ location, coarseLocation }: LocationPermissions): boolean {
  return location === 'granted' && coarseLocation === 'granted';
}
