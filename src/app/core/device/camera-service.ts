import { Service, inject } from '@angular/core';
import { PlatformService } from './platform-service';

/**
 * Asks for the camera permission and takes photos in the native app. Browsers ask for the permission themselves.
 */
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

  /**
   * Takes a photo in upright orientation without storing it on the device. Returns `null` if the user takes
   * none.
   */
  async takePhoto(): Promise<Blob | null> {
    try {
      if (!(await this.requestPermission())) return null;
      const { Camera, CameraResultType, CameraSource } = await import('@capacitor/camera');
      const { dataUrl } = await Camera.getPhoto({
        source: CameraSource.Camera,
        // The other result types leave a file on the device.
        resultType: CameraResultType.DataUrl,
        quality: 100,
        allowEditing: false,
        saveToGallery: false,
        correctOrientation: true,
      });
      return await (await fetch(dataUrl!)).blob();
    } catch (error) {
      console.warn('Could not take a photo:', error);
      return null;
    }
  }
}
