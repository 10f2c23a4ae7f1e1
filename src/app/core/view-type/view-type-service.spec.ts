import { TestBed } from '@angular/core/testing';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { AppSettings } from '../settings/app-settings';
import { ViewTypeService } from './view-type-service';

describe('ViewTypeService', () => {
  let settings: AppSettings;
  let viewTypes: ViewTypeService;
  let received: unknown[];

  beforeEach(() => {
    settings = TestBed.inject(AppSettings);
    viewTypes = TestBed.inject(ViewTypeService);
    received = [];
    viewTypes.getViewTypeAsObservable().subscribe((viewType) => received.push(viewType));
  });

  const resize = (width: number) => {
    vi.stubGlobal('innerWidth', width);
    window.dispatchEvent(new Event('resize'));
  };

  it('emits only when the window width crosses the threshold', () => {
    resize(1500);
    viewTypes.init();
    [900, 1500, 1501, 1600, 1500].forEach(resize);
    expect(received).toEqual([null, 'MOBILE', 'DESKTOP', 'MOBILE']);
  });

  it('reads the threshold again on a second init(), without adding a second listener', () => {
    resize(1100);
    const listen = vi.spyOn(window, 'addEventListener');
    const leave = vi.spyOn(window, 'removeEventListener');
    viewTypes.init();
    settings.properties = { responsiveThreshold: '1024' };
    viewTypes.init();
    expect(received).toEqual([null, 'MOBILE', 'DESKTOP']);
    expect(leave.mock.lastCall).toEqual(listen.mock.calls[0]);
    expect(listen.mock.calls[1]).toEqual(listen.mock.calls[0]);
  });

  it('returns the application type set on startup, unless the edition overrides it for the feature', () => {
    settings.application = 'MOBILE';
    settings.properties = { applicationTypeOverrider: { images: 'DESKTOP', lobby: '' } };
    const types = ['images', 'lobby', 'toolbar'].map((feature) =>
      viewTypes.getViewTypeValueForFeature(feature),
    );
    expect(types).toEqual(['DESKTOP', 'MOBILE', 'MOBILE']);
  });
});
