import { TestBed } from '@angular/core/testing';
import { describe, expect, it, vi } from 'vitest';
import { PlatformService } from './platform-service';
import { StatusBarService } from './status-bar-service';

const native = vi.hoisted(() => ({ setStyle: vi.fn(), setBackgroundColor: vi.fn() }));
vi.mock('@capacitor/status-bar', async () => {
  const { registerPlugin } = await import('@capacitor/core');
  return { StatusBar: registerPlugin('StatusBar', { web: native }) };
});

describe('StatusBarService', () => {
  it.each([
    ['a browser', false, false, 0, 0],
    ['Android', true, false, 1, 1],
    ['iOS, whose status bar has no color', true, true, 1, 0],
  ])('sets the style and the color on %s', async (_where, isNative, isIos, styles, colours) => {
    vi.clearAllMocks();
    const platform = { isNative: () => isNative, isPlatformIos: () => isIos };
    TestBed.configureTestingModule({ providers: [{ provide: PlatformService, useValue: platform }] });
    const statusBar = TestBed.inject(StatusBarService);
    await statusBar.setStyle({ style: 'DARK' });
    await statusBar.setBackgroundColor({ color: '#06402d' });
    expect(native.setStyle).toHaveBeenCalledTimes(styles);
    expect(native.setBackgroundColor).toHaveBeenCalledTimes(colours);
  });
});
