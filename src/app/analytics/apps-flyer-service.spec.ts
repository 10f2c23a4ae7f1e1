import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { PlatformService } from '../core/device/platform-service';
import { AppSettings } from '../core/settings/app-settings';
import type { DepositMessage } from '../core/user/deposit-message';
import { UserInfoService } from '../core/user/user-info-service';
import { AppsFlyerService } from './apps-flyer-service';

const sdk = vi.hoisted(() => ({ initSDK: vi.fn(), logEvent: vi.fn() }));
/** Like all native plugins, it returns a function for any property name, including `then`. */
vi.mock('appsflyer-capacitor-plugin', () => {
  const answer = (known: Record<string, unknown>, name: string) => known[name] ?? (() => undefined);
  return { AppsFlyer: new Proxy(sdk, { get: answer }) };
});

describe('AppsFlyerService', () => {
  let deposits: Subject<DepositMessage>;
  const settled = () => new Promise((resolve) => setTimeout(resolve, 20));

  function attribution(isNative: boolean, devKey: string | undefined, firstDepositDate: number | null) {
    const platform = { isNative: () => isNative, isPlatformIos: () => false };
    TestBed.configureTestingModule({
      providers: [
        { provide: PlatformService, useValue: platform },
        { provide: UserInfoService, useValue: { getIUserInfo: async () => ({ firstDepositDate }) } },
      ],
    });
    const settings = TestBed.inject(AppSettings);
    settings.icParams = { 'appsflyer.dev_key': devKey, 'appsflyer.ios_app_id': 'id1' };
    settings.parameterValueMap = { B_VALUTA: { value: 'din', level: 'ROOT' } };
    const service = TestBed.inject(AppsFlyerService);
    service.initialize(deposits);
    return service;
  }

  beforeEach(() => {
    vi.clearAllMocks();
    deposits = new Subject();
    vi.spyOn(console, 'log').mockReturnValue();
  });

  it.each([
    ['a browser', false, 'key'],
    ['an app without a key', true, undefined],
  ])('does not start the SDK in %s', async (_, isNative, devKey) => {
    attribution(isNative, devKey, null);
    deposits.next({ amount: 10, depositUuid: 'd1', paymentChannel: 'CARD' });
    await settled();
    expect(sdk.initSDK).not.toHaveBeenCalled();
    expect(sdk.logEvent).not.toHaveBeenCalled();
  });

  it.each([
    ['af_first_time_deposit', null],
    ['af_deposit_payment', 1],
  ])('reports %s, even if the SDK never finishes starting', async (eventName, firstDepositDate) => {
    sdk.initSDK.mockReturnValue(new Promise(() => undefined));
    const service = attribution(true, 'key', firstDepositDate);
    const started = { devKey: 'key', appID: null };
    await vi.waitFor(() => expect(sdk.initSDK).toHaveBeenCalledWith(expect.objectContaining(started)));
    await service.completeRegistration();
    deposits.next({ amount: 0, depositUuid: 'd0', paymentChannel: 'CARD' });
    deposits.next({ amount: 10, depositUuid: '', paymentChannel: 'TERMINAL' });
    await settled();
    const eventValue = { af_revenue: 10, af_currency: 'RSD', af_content_id: '' };
    expect(sdk.logEvent.mock.calls.flat()).toEqual([
      { eventName: 'af_complete_registration', eventValue: undefined },
      { eventName, eventValue },
    ]);
  });
});
