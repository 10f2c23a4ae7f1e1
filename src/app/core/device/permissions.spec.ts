/*
 * Checks when the camera and location services ask for permission and what they return after a
 * grant, a refusal or a failure. Both plugins are faked, and `isNative` switches between the
 * native app and a browser. The services are created inside each test, after its answers are set.
 */
import { TestBed } from '@angular/core/testing';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { CameraService } from './camera-service';
import { GeolocationService } from './geolocation-service';
import { PlatformService } from './platform-service';

const plugins = vi.hoisted(() => ({
  Camera: { checkPermissions: vi.fn(), requestPermissions: vi.fn(), getPhoto: vi.fn() },
  Geolocation: { checkPermissions: vi.fn(), requestPermissions: vi.fn(), getCurrentPosition: vi.fn() },
}));
// The empty objects let the service read `CameraSource.Camera` and the result type without an
// error.
vi.mock('@capacitor/camera', () => ({ Camera: plugins.Camera, CameraResultType: {}, CameraSource: {} }));
vi.mock('@capacitor/geolocation', () => ({ Geolocation: plugins.Geolocation }));

describe('device permissions', () => {
  // The fake platform reads this variable on each call, so a test can change it after the setup.
  let isNative = true;

  beforeEach(() => {
    vi.clearAllMocks();
    isNative = true;
    const platform = { isNative: () => isNative };
    TestBed.configureTestingModule({ providers: [{ provide: PlatformService, useValue: platform }] });
  });

  // `null` means that the user must not be asked, because the permission is already held.
  it.each([
    [{ camera: 'granted' }, null, true],
    [{ camera: 'prompt' }, { camera: 'granted' }, true],
    [{ camera: 'prompt' }, { camera: 'denied' }, false],
  ])('camera: with %j, and %j after asking, returns %s', async (held, asked, answer) => {
    plugins.Camera.checkPermissions.mockResolvedValue(held);
    plugins.Camera.requestPermissions.mockResolvedValue(asked);
    expect(await TestBed.inject(CameraService).requestPermission()).toBe(answer);
    // Comparing the whole list of calls checks the arguments and also that the user is asked at
    // most once.
    expect(plugins.Camera.requestPermissions.mock.calls).toEqual(
      asked ? [[{ permissions: ['camera'] }]] : [],
    );
  });

  // The type comes from the data URL, which `fetch` turns into a blob. A cancelled photo is caught
  // and gives `null`, hence `undefined` here. The last row offers a valid photo, so its
  // `undefined` can come just from the refused permission.
  it.each([
    ['granted', async () => ({ dataUrl: 'data:image/png;base64,iVBO' }), 'image/png'],
    ['granted', () => Promise.reject(new Error('cancelled')), undefined],
    ['denied', async () => ({ dataUrl: 'data:image/png;base64,iVBO' }), undefined],
  ])('camera: with the permission %s and the photo %s, returns the type %s', async (camera, take, type) => {
    vi.spyOn(console, 'warn').mockReturnValue();
    plugins.Camera.checkPermissions.mockResolvedValue({ camera });
    plugins.Camera.requestPermissions.mockResolvedValue({ camera });
    plugins.Camera.getPhoto.mockImplementation(take);
    expect((await TestBed.inject(CameraService).takePhoto())?.type).toBe(type);
  });

  // Both the check and the request answer with the coarse location, so asking doesn't change the
  // result.
  it('location: the coarse location alone is not enough', async () => {
    const coarse = { location: 'denied', coarseLocation: 'granted' };
    plugins.Geolocation.checkPermissions.mockResolvedValue(coarse);
    plugins.Geolocation.requestPermissions.mockResolvedValue(coarse);
    expect(await TestBed.inject(GeolocationService).requestPermission()).toBe(false);
  });

  it('in a browser, asks for no permission and reads the position', async () => {
    isNative = false;
    const position = { coords: { latitude: 44.8, longitude: 20.5 } };
    const getCurrentPosition = vi.fn((success: (read: typeof position) => void) => success(position));
    // The stub calls the success callback at once, which resolves the promise of the service with
    // this position.
    vi.stubGlobal('navigator', { geolocation: { getCurrentPosition } });
    expect(await TestBed.inject(CameraService).requestPermission()).toBe(true);
    expect(await TestBed.inject(GeolocationService).getCurrentLocation()).toEqual(position);
    expect(plugins.Geolocation.getCurrentPosition).not.toHaveBeenCalled();
  });
});
