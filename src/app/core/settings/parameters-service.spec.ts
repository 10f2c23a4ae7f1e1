import type { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { strToU8, zlibSync } from 'fflate';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { setUpSession } from '../../../testing/session-fixture';
import { HttpCancelService } from '../session/http-cancel-service';
import type { AppSettings } from './app-settings';
import { ParametersService } from './parameters-service';

const withCurrency = (value: string) => ({
  parameterTypeMap: { P1: { name: 'B_VALUTA', type: 'S' } },
  parameterValueMap: { B_VALUTA: { value, level: 'ROOT' } },
});

describe('ParametersService', () => {
  let settings: AppSettings;
  let platform: HttpTestingController;
  let parameters: ParametersService;
  let updated: boolean[];

  beforeEach(() => {
    ({ settings, platform } = setUpSession({ version: 'of the edition' }));
    TestBed.inject(TranslateService).setTranslation('en', { 'user.ccy_din': 'RSD' });
    parameters = TestBed.inject(ParametersService);
    updated = [];
    parameters.coParametersUpdated().subscribe((value) => updated.push(value));
  });

  afterEach(() => vi.useRealTimers());

  const requests = () => platform.match(({ url }) => url === '/vudo/parametersData.json');

  it('applies a pushed change and ignores messages that cannot be decoded', async () => {
    const push = (update: object) =>
      JSON.stringify(btoa(String.fromCharCode(...zlibSync(strToU8(JSON.stringify(update))))));
    parameters.applyCoParameters(withCurrency('din'));
    parameters.initParametersUpdate();
    parameters.updateParameter('{"broken');
    parameters.updateParameter('"bm8gemxpYg=="');
    parameters.updateParameter(push({ key: 'P1', level: 'ROOT', previousLevel: 'ROOT', value: 'EUR' }));
    const changed = withCurrency('EUR').parameterValueMap;
    await vi.waitFor(() => expect(settings.parameterValueMap).toEqual(changed));
  });

  it('updates the displayed currency after a reload, with its text in the current language', () => {
    parameters.updateCoParameters();
    requests()[0]!.flush(withCurrency('din'));
    expect(settings.ccyForDisplay).toBe('RSD');
    parameters.updateCoParameters();
    requests()[0]!.flush(withCurrency('EUR'));
    expect(settings.ccyForDisplay).toBe('EUR');
    expect(updated).toEqual([false, true, true]);
  });

  it('keeps the parameters when a reload fails or is cancelled, and repeats it', () => {
    vi.useFakeTimers();
    parameters.applyCoParameters(withCurrency('din'));
    parameters.updateCoParameters();
    requests()[0]!.error(new ProgressEvent('error'));
    vi.advanceTimersByTime(1000);
    TestBed.inject(HttpCancelService).cancelPendingRequests();
    expect(settings.parameterValueMap).toEqual(withCurrency('din').parameterValueMap);
    expect(updated).toEqual([false]);
    vi.advanceTimersByTime(2000);
    requests()
      .find(({ cancelled }) => !cancelled)!
      .flush(withCurrency('EUR'));
    expect(settings.parameterValueMap).toEqual(withCurrency('EUR').parameterValueMap);
  });

  it("overrides instance parameters with the edition's properties", () => {
    parameters.updateIcParams();
    platform
      .expectOne(({ urlWithParams }) =>
        urlWithParams.startsWith('/vudo/iParameters.json?instance_code=korrs&application=null'),
      )
      .flush({ version: 'of the instance', country: 'RS' });
    expect(settings.icParams).toMatchObject({ version: 'of the edition', country: 'RS' });
  });

  it.each([null, {}])('keeps all parameters if a reload returns %j', (nothing) => {
    parameters.applyCoParameters(withCurrency('din'));
    parameters.applyIcParameters({ country: 'RS' });
    parameters.updateCoParameters();
    parameters.updateIcParams();
    platform.match(() => true).forEach((request) => request.flush(nothing));
    expect(settings.icParams).toMatchObject({ country: 'RS' });
    expect(settings.parameterValueMap).toEqual(withCurrency('din').parameterValueMap);
    expect(updated).toEqual([false]);
  });
});
