import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { BehaviorSubject, of, tap, throwError } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { ANA, BORIS } from '../../../../testing/session-fixture';
import { InAppBrowserService } from '../../../core/device/in-app-browser-service';
import { AuthService } from '../../../core/session/auth-service';
import type { IUserInfo } from '../../../core/user/user-info';
import { UserInfoService } from '../../../core/user/user-info-service';
import { LiveMessageProcessorService } from '../../../offer-data/live/live-message-processor-service';
import { PrematchService } from '../../../offer-data/prematch/prematch-service';
import { OfferNavService } from '../../../routing/offer-nav-service';
import { UserDialogs } from '../../../shared-ui/user-dialogs';
import { GiftService } from '../gift-service';
import { GiftsModal } from './gifts-modal';

const SPINS = {
  uuid: 'g',
  name: 'Spins',
  giftType: 'FS',
  bonuses: [{ id: 1, freeSpins: 5, fsCampaignId: 'c' }],
};

it.each([
  ['shows that a gift was used if only the response is lost', ANA, ['gift.activation_succses']],
  ['shows nothing if another user logs in before the gifts are loaded again', BORIS, []],
])('%s', async (_, nextUser, messages) => {
  vi.spyOn(console, 'warn').mockReturnValue();
  const iUserInfoData = new BehaviorSubject<IUserInfo | null>(ANA);
  const ask = vi.fn();
  const gifts = {
    getGiftsAsObservable: () => of([{ ...SPINS, status: 'ACTIVATED' }]),
    getUserGifts: () => of([{ ...SPINS, status: 'USED' }]).pipe(tap(() => iUserInfoData.next(nextUser))),
    loadUserGifts: vi.fn(),
    useGift: () => throwError(() => new Error('down')),
  };
  const userInfo = { iUserInfoData, getUSerInfoSubs: () => iUserInfoData, pollAndSaveIUserInfo: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: AuthService, useValue: { isSameUser: async () => true } },
      { provide: GiftService, useValue: gifts },
      { provide: InAppBrowserService, useValue: {} },
      { provide: LiveMessageProcessorService, useValue: {} },
      { provide: OfferNavService, useValue: {} },
      { provide: PrematchService, useValue: {} },
      { provide: UserDialogs, useValue: { ask } },
      { provide: UserInfoService, useValue: userInfo },
    ],
  });
  const modal = TestBed.createComponent(GiftsModal);
  await modal.whenStable();
  (modal.nativeElement as HTMLElement).querySelector<HTMLElement>('footer button')!.click();
  await vi.waitFor(() => expect(gifts.loadUserGifts).toHaveBeenCalledTimes(2));
  expect(ask.mock.calls.map(([{ subHeader }]) => subHeader)).toEqual(messages);
});
