/*
 * Runs the version check through both of its branches, the alert and the store plugin, with
 * plugins, overlays and parameters replaced by fakes. Each test fills the shared variables or the
 * plugin's answers, then calls `start`, which runs the check once. The results are read from
 * `alerts` and from the recorded calls of the mocks. The clock is fake, so an hour's wait takes no
 * real time.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { Subject } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { InAppBrowserService } from '../device/in-app-browser-service';
import { Modals } from '../overlays/modals';
import { type Alert, OverlayService } from '../overlays/overlay-service';
import { AppSettings } from '../settings/app-settings';
import { ParameterUtils } from '../settings/parameter-utils';
import { ParametersService } from '../settings/parameters-service';
// Load the modal in advance. On a busy machine, lazy loading takes longer than the test waits.
import './download-modal/download-modal';
import { InstallSourceInfoService } from './install-source-info-service';
import { VersionService } from './version-service';

type Follow = (state: object) => void;

/**
 * `vi.mock` calls are moved above the imports, so the object they use has to be created with
 * `vi.hoisted`. It stands for both plugins at once: the one from `registerPlugin` and `AppUpdate`.
 */
const native = vi.hoisted(() => ({
  getInstallSource: vi.fn(),
  getAppUpdateInfo: vi.fn(),
  openAppStore: vi.fn(),
  performImmediateUpdate: vi.fn(),
  startFlexibleUpdate: vi.fn(),
  completeFlexibleUpdate: vi.fn(async () => undefined),
  addListener: vi.fn(),
}));
vi.mock('@capacitor/core', () => ({ registerPlugin: () => native }));
// `Object.assign`, because a spread compiles to an imported helper that isn't loaded yet at this point.
vi.mock('@capawesome/capacitor-app-update', async (importOriginal) =>
  Object.assign({}, await importOriginal(), { AppUpdate: native }),
);

const HOUR = 3_600_000;
const dismissProgress = vi.fn();
const createModal = vi.fn(async () => ({ present: async () => undefined, dismiss: dismissProgress }));
const openLink = vi.fn();
let pushed: Subject<{ key: string; value: string }>;
let alerts: Alert[];
let parameters: Record<string, string>;
let properties: Record<string, string>;

beforeEach(() => {
  vi.useFakeTimers();
  // This clears the recorded calls but keeps the implementations, so `createModal` still resolves.
  // Answers set by an earlier test stay too, which is why the install source is set again below.
  vi.clearAllMocks();
  [alerts, parameters, properties] = [[], {}, {}];
  pushed = new Subject();
  native.getInstallSource.mockResolvedValue({ InstallerPackageName: null });
  const alert = async (options: Alert) => {
    alerts.push(options);
    return { dismiss: async () => true };
  };
  // Reads the variable at the time of the call, so a test can still replace `parameters` after
  // this setup.
  const valueOf = (name: string) => parameters[name];
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: OverlayService, useValue: { alert, loading: vi.fn() } },
      { provide: Modals, useValue: { create: createModal } },
      { provide: InAppBrowserService, useValue: { openExternalLinkInDefaultBrowser: openLink } },
      { provide: ParameterUtils, useValue: { getParameterValue: valueOf, getIcParameterValue: valueOf } },
      { provide: ParametersService, useValue: { updates: () => pushed } },
    ],
  });
});
// Without this, the fake clock would stay in place after the test.
afterEach(() => vi.useRealTimers());

/**
 * The properties are set before the check can read them. `VersionService` has to subscribe before
 * the install source is emitted, or it would miss it. Advancing by 0 ms then lets the pending
 * promises and due timers finish.
 */
async function start(): Promise<void> {
  TestBed.inject(AppSettings).properties = properties as unknown as AppSettings['properties'];
  TestBed.inject(VersionService).init();
  await TestBed.inject(InstallSourceInfoService).init();
  await vi.advanceTimersByTimeAsync(0);
}
/**
 * Takes the latest alert. Without an alert the list is empty, so `texts()` returns `[]`.
 */
const buttons = () =>
  alerts.at(-1)?.buttons?.map((button) => button as { text: string; handler: () => void }) ?? [];
const texts = () => buttons().map(({ text }) => text);
const DOWNLOAD = 'home.app_download';

// `AppVersion` is 11.2.3. So 11.2.4 is newer and can be postponed, while a minimum of 11.3 removes
// the cancel button although 11.2.3 is already the latest. 11.2 is older than the app. Without a
// latest version, even a minimum of 12.0 shows nothing.
it.each([
  ['offers an optional update', '11.2.4', undefined, [DOWNLOAD, 'global.cancel']],
  ['requires the update if the version is too old', '11.2.3', '11.3', [DOWNLOAD]],
  ['does nothing if the app is up to date', '11.2', undefined, []],
  ['does nothing if the latest version is unknown', undefined, '12.0', []],
])('without the store, %s', async (_, latest, minVersion, expected) => {
  parameters = {
    ...(latest && { VUDO2_ANDROID_VERSION: latest }),
    newVersionUrlAndroid: 'https://x.example',
  };
  properties = minVersion ? { minVersion } : {};
  await start();
  expect(texts()).toEqual(expected);
  // The first button is the download. In the rows without an alert nothing is called, and the
  // expected number of opened links is 0.
  buttons()[0]?.handler();
  expect(openLink).toHaveBeenCalledTimes(expected.length ? 1 : 0);
});

it('asks again an hour after the user postpones, and at once when a new version is pushed', async () => {
  parameters = { VUDO2_ANDROID_VERSION: '11.2.4' };
  await start();
  buttons()[1]!.handler();
  // One millisecond before the hour there is still one alert. The next millisecond completes the
  // hour and brings the second.
  await vi.advanceTimersByTimeAsync(HOUR - 1);
  expect(alerts).toHaveLength(1);
  await vi.advanceTimersByTimeAsync(1);
  expect(alerts).toHaveLength(2);
  // Both pushes carry the same version under different keys. Together they may add just one alert,
  // without any further waiting.
  pushed.next({ key: '1944', value: '12.0.0' });
  pushed.next({ key: '1945', value: '12.0.0' });
  await vi.advanceTimersByTimeAsync(0);
  expect(alerts).toHaveLength(3);
});

const allowed = { updateAvailability: 2, immediateUpdateAllowed: true, flexibleUpdateAllowed: true };

// The installed 11.2.3 is below the required 12, which turns the same store answer from a flexible
// into an immediate update. The last row leaves out both permission flags, so the store page
// remains.
it.each([
  ['does nothing without an update', { updateAvailability: 1 }, {}, []],
  ['opens the store page if configured', allowed, { openStore: 'x' }, ['openAppStore']],
  [
    'starts an immediate update if the version is too old',
    allowed,
    { googlePlayMustUpdateVersion: '12' },
    ['performImmediateUpdate'],
  ],
  ['otherwise starts a flexible update', allowed, {}, ['startFlexibleUpdate']],
  ['opens the store page if neither update is allowed', { updateAvailability: 2 }, {}, ['openAppStore']],
])('with the store, %s', async (_, info, given, expected) => {
  // This is the package name of the Play Store, which makes `VersionService` choose
  // `GooglePlayVersionUpdate`.
  native.getInstallSource.mockResolvedValue({ InstallerPackageName: 'com.android.vending' });
  native.getAppUpdateInfo.mockResolvedValue(info);
  native.performImmediateUpdate.mockResolvedValue({ code: 1 });
  properties = given;
  await start();
  const updateMethods = ['openAppStore', 'performImmediateUpdate', 'startFlexibleUpdate'] as const;
  // Comparing the filtered list also proves that the other update methods were not called.
  expect(updateMethods.filter((method) => native[method].mock.calls.length)).toEqual(expected);
  // If the user cancels a mandatory update, the alert only lets them start it again.
  expect(texts()).toEqual(expected.includes('performImmediateUpdate') ? [DOWNLOAD] : []);
});

it('shows one progress dialog, then installs the update and closes the dialog', async () => {
  native.getInstallSource.mockResolvedValue({ InstallerPackageName: 'com.android.vending' });
  native.getAppUpdateInfo.mockResolvedValue(allowed);
  await start();
  // The second argument of `addListener` is the app's own callback. Calling it directly plays the
  // part of the plugin reporting its state.
  const follow = native.addListener.mock.calls[0]![1] as Follow;
  for (const bytesDownloaded of [0, 40, 80]) {
    follow({ installStatus: 2, bytesDownloaded, totalBytesToDownload: 100 });
  }
  // The modal is loaded lazily, so the test polls for it. Three progress reports have arrived by
  // now, and they must share one dialog.
  await vi.waitFor(() => expect(createModal).toHaveBeenCalledTimes(1));
  follow({ installStatus: 11, bytesDownloaded: 100, totalBytesToDownload: 100 });
  await vi.waitFor(() => expect(dismissProgress).toHaveBeenCalledTimes(1));
  expect(native.completeFlexibleUpdate).toHaveBeenCalledTimes(1);
});
