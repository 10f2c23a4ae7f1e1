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

  /** An upright photo, which the device does not keep; null when the user takes none. */
  async takePhoto(): Promise<Blob | null> {
    try {
      if (!(await this.requestPermission())) return null;
      const { Camera, CameraResultType, CameraSource } = await import('@capacitor/camera');
      const { dataUrl } = await Camera.getPhoto({
        source: CameraSource.Camera,
        // The other forms leave a file behind.
        resultType: CameraResultType.DataUrl,
        quality: 100,
        allowEditing: false,
        saveToGallery: false,
        correctOrientation: true,
      });
      return await (await fetch(dataUrl!)).blob();
    } catch (error) {
      console.warn('No photo was taken:', error);
      return null;
    }
  }
}
