/*
 * Tests the push settings page through its rendered checkboxes, with the push, settings and view
 * type services replaced by fakes. The variables `device` and `answer` drive those fakes, so a
 * test sets them before it calls `open`. `PushPermission` is the real class working on the same
 * fakes, which is why a granted permission also shows up as a call of `update`.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { type Observable, Subject, of, throwError } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import { FcmService } from '../../push-messages/fcm-service';
import { ResultsNotificationService } from '../../push-messages/results-notification-service';
import { SettingsService } from '../settings-service';
import { PushSettings } from './push-settings';

/**
 * The service speaks of disabled kinds and the page of enabled ones, so this appears as betting
 * off, deposits and results on.
 */
const BETS_OFF = { bettingDisabled: true, depositsDisabled: false, resultsDisabled: false };

describe('PushSettings', () => {
  const update = vi.fn();
  let device: { permission: 'granted' | 'default' | 'denied'; token: string | null };
  let answer: Observable<object | null>;
  let card: ComponentFixture<PushSettings>;

  beforeEach(() => {
    // The mock is shared by all tests, so calls left from one would spoil the counts of the next.
    update.mockReset();
    device = { permission: 'granted', token: 'T' };
    answer = of(BETS_OFF);
  });

  async function open(viewType = 'MOBILE'): Promise<void> {
    const push = {
      isBrowser: () => true,
      getToken: () => device.token,
      setWebToken: (token: string) => (device.token = token),
      isNotificationsEnabled: () => device.permission === 'granted',
      isNotificationSettingsFormDisabled: () => device.permission !== 'granted',
      showNotSupportedMessage: () => false,
      showPermissionDeniedMessage: () => device.permission === 'denied',
      openPermissionDeniedAlert: () => undefined,
      showShouldEnableNotificationsMessage: () => device.permission === 'default',
      requestWebTokenObservable: () => {
        // Plays the browser's question, which the user accepts. A denied permission stays denied.
        if (device.permission === 'default') device.permission = 'granted';
        return of(device.token ? 'T' : null);
      },
    };
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: FcmService, useValue: push },
        { provide: ResultsNotificationService, useValue: { isResultsNotificationEnabled: () => true } },
        {
          provide: SettingsService,
          useValue: { getNotificationSettings: () => answer, updateNotificationSettings: update },
        },
        { provide: ViewTypeService, useValue: { viewType: () => viewType } },
      ],
    });
    card = TestBed.createComponent(PushSettings);
    // Not awaited, because in one test the settings never arrive and this promise would stay
    // pending.
    void card.componentInstance.willEnter();
    await card.whenStable();
  }
  const boxes = () => [...(card.nativeElement as HTMLElement).querySelectorAll('input')];
  // Describes each box as "on" or "off", with "!" added if it is disabled. The main switch comes
  // first, then the kinds.
  const shown = () =>
    boxes().map(({ checked, disabled }) => `${checked ? 'on' : 'off'}${disabled ? '!' : ''}`);
  const tap = async (index: number) => {
    boxes()[index]!.click();
    await card.whenStable();
  };

  it('shows the settings of the device, and saves changes when the user leaves the page', async () => {
    await open();
    // The kinds differ here, so the main switch keeps its initial "on". Once the two taps below
    // have switched off the rest, all three agree and it follows to "off".
    expect(shown()).toEqual(['on', 'off', 'on', 'on']);
    await tap(2);
    await tap(3);
    expect(shown()).toEqual(['off', 'off', 'off', 'off']);
    card.componentInstance.willLeave();
    expect(update).toHaveBeenCalledExactlyOnceWith('T', true, true, true, expect.any(Function));
  });

  it.each([
    ['have not loaded yet', () => new Subject<object>()],
    ['could not be loaded', () => throwError(() => new Error('down'))],
  ])('saves nothing if the settings %s', async (_what, request) => {
    // Neither request yields settings, so the page never takes over the token, and without one
    // leaving sends nothing.
    answer = request();
    await open();
    card.componentInstance.willLeave();
    expect(update).not.toHaveBeenCalled();
  });

  it('saves nothing without a push token', async () => {
    device.token = null;
    await open();
    expect(shown()).toEqual(['off!', 'off!', 'off!', 'off!']);
    card.componentInstance.willLeave();
    expect(update).not.toHaveBeenCalled();
  });

  // The last value counts the saves. The one for "default" is sent by `PushPermission` once it has
  // a token, not by leaving the page.
  it.each([
    ['default', ['on', 'on', 'on', 'on'], 1],
    ['denied', ['off', 'off!', 'off!', 'off!'], 0],
  ] as const)(
    'with the permission "%s", shows %j after a tap on the main switch',
    async (permission, after, saved) => {
      device.permission = permission;
      await open();
      expect(shown()).toEqual(['off', 'off!', 'off!', 'off!']);
      await tap(0);
      expect(shown()).toEqual(after);
      expect(update).toHaveBeenCalledTimes(saved);
    },
  );

  it('saves with a button on desktop, and enables it again after the response', async () => {
    await open('DESKTOP');
    card.componentInstance.willLeave();
    expect(update).not.toHaveBeenCalled();
    const button = (card.nativeElement as HTMLElement).querySelector('button')!;
    button.click();
    await card.whenStable();
    expect(button.disabled).toBe(true);
    // The fake never reports back by itself, so the button stays disabled until the test calls the
    // callback, the fifth argument.
    update.mock.lastCall![4](true);
    await card.whenStable();
    expect(button.disabled).toBe(false);
  });
});
