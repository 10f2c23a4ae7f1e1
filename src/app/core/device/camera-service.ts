import { Service, inject } from '@angular/core';
import { PlatformService } from './platform-service';

/** The app's permission to use the camera. A browser asks by itself when a page opens the camera. */
@Service()
export class CameraService {
  private readonly platform = inject(PlatformService);

  async isPermitted(): Promise<boolean> {
    if (!this.platform.isNative()) return true;
    const { Camera } = await import('@capacitor/camera');
    return (await Camera.checkPermissions()).camera === 'granted';
  }

  async requestPermission(): Promise<boolean> {
    if (await this.isPermitted()) return true;
    const { Camera } = await import('@capacitor/camera');
    return (await Camera.requestPermissions({ permissions: ['camera'] })).camera === 'granted';
  }
}
