import { TestBed } from '@angular/core/testing';
import { describe, expect, it, vi } from 'vitest';
import { PlatformService } from './platform-service';
import { ShareService } from './share-service';

const share = vi.hoisted(() => vi.fn(async () => ({ activityType: 'mail' })));
vi.mock('@capacitor/share', () => ({ Share: { canShare: async () => ({ value: true }), share } }));

describe('ShareService', () => {
  it.each([
    [true, true, { activityType: 'mail' }, [[{ url: 'https://site.example' }], [{ text: 'A ticket' }]]],
    [false, false, null, []],
  ])('in the native app: %s, can share: %s', async (isNative, canShare, answer, shared) => {
    share.mockClear();
    const platform = { isNative: () => isNative };
    TestBed.configureTestingModule({ providers: [{ provide: PlatformService, useValue: platform }] });
    const service = TestBed.inject(ShareService);
    expect(await service.canShare()).toBe(canShare);
    expect(await service.shareUrl('https://site.example')).toEqual(answer);
    expect(await service.shareText('A ticket')).toEqual(answer);
    expect(share.mock.calls).toEqual(shared);
  });
});
