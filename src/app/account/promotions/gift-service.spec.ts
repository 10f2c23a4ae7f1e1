import type { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { ANA, BORIS, setUpSession, settled } from '../../../testing/session-fixture';
import { Storage } from '../../core/session/storage';
import type { AppSettings } from '../../core/settings/app-settings';
import { dayOf } from '../../core/texts/day-of';
import type { UserInfoService } from '../../core/user/user-info-service';
import { AccountStatusHub } from '../notifications/account-status-hub';
import type { Gift } from './gift';
import { GiftService } from './gift-service';

describe('GiftService', () => {
  let platform: HttpTestingController;
  let settings: AppSettings;
  let userInfo: UserInfoService;
  let gifts: GiftService;
  let emitted: Record<'badge' | 'unread' | 'promo', unknown[]>;

  beforeEach(async () => {
    ({ platform, settings, userInfo } = setUpSession());
    await userInfo.saveIUserInfo(ANA);
    gifts = TestBed.inject(GiftService);
    emitted = { badge: [], unread: [], promo: [] };
    gifts.getOnLoadGifts().subscribe((state) => emitted.badge.push(state));
    gifts.getUnreadGifts().subscribe((state) => emitted.unread.push(state));
    gifts.getGiftsPromoAsObservable().subscribe(({ giftCode }) => emitted.promo.push(giftCode));
  });

  const gift = (uuid: string, status: Gift['status'], more: Partial<Gift> = {}) =>
    ({ uuid, status, ...more }) as Gift;
  const expectRequest = () => platform.expectOne(({ url }) => url === '/vudo/profile/gifts.html');
  const load = async (list: readonly Gift[] | null) => {
    await gifts.initGifts();
    expectRequest().flush(list);
    await settled();
  };

  it.each([
    ['no list', null, 0, false],
    ['an empty list', [], 0, false],
    ['used gifts', [gift('a', 'USED')], 0, false],
    ['granted gifts', [gift('a', 'GRANTED'), gift('b', 'USED'), gift('c', 'GRANTED')], 2, false],
    ['an activated gift', [gift('a', 'GRANTED'), gift('b', 'ACTIVATED')], 2, true],
  ])('sets the badge for %s', async (_, list, count, active) => {
    await load(list);
    expect(emitted.badge).toEqual([{ count, active }]);
    expect(gifts.gifts).toBe(gifts.getGiftsValue());
  });

  it('reports unread gifts until the user has seen the list, and again when it changes', async () => {
    const list = [gift('a', 'GRANTED')];
    const waiting = { count: 1, active: false };
    const none = { count: 0, active: false };
    await load(list);
    await gifts.onCloseFAB();
    await load(list);
    expect(emitted.unread).toEqual([waiting, none]);
    await load([gift('a', 'ACTIVATED')]);
    expect(emitted.unread.at(-1)).toEqual({ count: 1, active: true });
    await load([]);
    await load(list);
    expect(emitted.unread.slice(-2)).toEqual([none, waiting]);
  });

  it('announces a promotional gift once, and again after its stored entry has expired', async () => {
    settings.icParams = { vudo2GiftPromoStorageTTL: '7' };
    const day = 86400000;
    const stored = `#known;${dayOf(Date.now() - 6 * day)}#old;${dayOf(Date.now() - 7 * day)}`;
    const storage = TestBed.inject(Storage);
    await storage.set(`qz-gifts-${ANA.uuid}.promo`, stored);
    const codes = ['new', 'known', 'old', 'new'];
    const list = codes.map((giftCode) => gift(giftCode, 'GRANTED', { giftCode, promoUrl: '/promo' }));
    await load([...list, gift('plain', 'GRANTED', { giftCode: 'plain' })]);
    await load(list);
    expect(emitted.promo).toEqual(['new', 'old']);
    const today = dayOf(Date.now());
    expect(await storage.get(`qz-gifts-${ANA.uuid}.promo`)).toBe(
      `${stored.split('#old')[0]}#new;${today}#old;${today}`,
    );
  });

  it('uses only the newest response, and none for a previous user', async () => {
    vi.spyOn(console, 'warn').mockReturnValue();
    const { giftChanges } = TestBed.inject(AccountStatusHub);
    giftChanges.next();
    await settled();
    const first = expectRequest();
    giftChanges.next();
    await settled();
    expect(first.cancelled).toBe(true);
    expectRequest().flush([gift('second', 'GRANTED')]);
    await settled();
    expect(gifts.gifts).toMatchObject([{ uuid: 'second' }]);

    giftChanges.next();
    await settled();
    const late = expectRequest();
    await userInfo.saveIUserInfo(BORIS);
    expect(late.cancelled).toBe(true);
    expect([gifts.gifts, gifts.getGiftsValue(), emitted.badge.at(-1)]).toEqual([
      null,
      null,
      { count: 0, active: false },
    ]);
  });

  it('loads the gifts again after a failed request', async () => {
    vi.spyOn(console, 'warn').mockReturnValue();
    vi.spyOn(console, 'error').mockReturnValue();
    vi.useFakeTimers();
    await gifts.initGifts();
    expectRequest().flush('', { status: 503, statusText: '' });
    await vi.advanceTimersByTimeAsync(1000);
    expectRequest().flush([gift('a', 'GRANTED')]);
    await vi.advanceTimersByTimeAsync(0);
    vi.useRealTimers();
    expect(gifts.gifts).toHaveLength(1);
  });

  it.each([
    [undefined, '/vudo/profile/gift/activate.html?giftUuid=a%26b'],
    [0, '/vudo/profile/gift/activate.html?giftUuid=a%26b&bonusId=0'],
  ])('activates a gift with the bonus %s', (bonusId, address) => {
    gifts.activateUserGift('a&b', bonusId).subscribe();
    const { request } = platform.expectOne(({ method }) => method === 'POST');
    expect(request.urlWithParams.replace('&mobileVersion=4.2', '')).toBe(address);
    expect(request.body).toEqual({});
  });

  it.each([
    ['https://g.example/', 'https://g.example/?username=a%26b%20%241&game_gift_code=G&uuid=u&code=c'],
    [
      'https://g.example/$uuid$/$username$?g=$game_gift_code$&c=$code$&again=$code$',
      'https://g.example/u/a%26b%20%241?g=G&c=c&again=$code$',
    ],
  ])('fills in the address %s of the gift game', (template, address) => {
    expect(gifts.getReformSolutionsTargetUrl(template, 'a&b $1', 'G', 'u', 'c')).toBe(address);
  });
});
