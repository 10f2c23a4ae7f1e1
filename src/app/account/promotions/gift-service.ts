import { Service, inject } from '@angular/core';
import {
  BehaviorSubject,
  type Observable,
  ReplaySubject,
  Subject,
  Subscription,
  filter,
  switchMap,
} from 'rxjs';
import { nullIfNoContent } from '../../core/requests/response-operators';
import { VudoApi } from '../../core/requests/vudo-api';
import type { Fields } from '../../core/requests/uri-parameters';
import { AuthStateService } from '../../core/session/auth-state-service';
import { retryUntilAnswered } from '../../core/session/latest-response';
import { Storage } from '../../core/session/storage';
import type { VudoResponse } from '../../core/session/vudo-response';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { dayOf } from '../../core/texts/day-of';
import { userChanges } from '../../core/user/user-changes';
import { UserInfoService } from '../../core/user/user-info-service';
import { AccountStatusHub } from '../notifications/account-status-hub';
import type { NotificationData } from '../notifications/user-notification';
import { type AnnouncedPromos, parsePromos, serializePromos } from './announced-promos';
import { type Gift, type GiftsState, NO_GIFTS, giftsState, isFreeSpinBonus } from './gift';
import { giftGameAddress } from './gift-game-address';

/**
 * Number of days for which an announced promotional gift is remembered, unless the edition sets another number.
 */
const PROMO_DAYS = 30;

/** Loads the gifts of the logged-in user, and again whenever the platform reports a change. */
@Service()
export class GiftService {
  /** The list as last loaded; `null` before that. */
  gifts: readonly Gift[] | null = null;
  readonly isGiftFreeSpinBonus = isFreeSpinBonus;
  readonly getReformSolutionsTargetUrl = giftGameAddress;

  private readonly api = inject(VudoApi);
  private readonly storage = inject(Storage);
  private readonly parameters = inject(ParameterUtils);
  private readonly userInfo = inject(UserInfoService);
  private readonly authState = inject(AuthStateService);

  private readonly lists = new BehaviorSubject<readonly Gift[] | null>(null);
  private readonly loadedState = new ReplaySubject<GiftsState>(1);
  private readonly unreadState = new ReplaySubject<GiftsState>(1);
  private readonly promos = new Subject<Gift>();
  private readonly unlockedFreebet = new BehaviorSubject<NotificationData | null>(null);
  private announced: AnnouncedPromos = new Map();
  private newestLoad = 0;
  private loadSubscription = Subscription.EMPTY;

  constructor() {
    const hub = inject(AccountStatusHub);
    hub.giftChanges.subscribe(() => void this.loadUserGifts());
    hub.unlockedFreebets.subscribe((data) => this.sendFreebetUnlockedEvent(data));
    userChanges(this.userInfo.iUserInfoData).subscribe(() => this.clearUserGifts());
  }

  /** First reads which gifts were already announced, as the new list is compared with them. */
  async initGifts(): Promise<void> {
    const user = await this.userInfo.getIUserInfo();
    if (!user) return;
    const key = promosKey(user.uuid);
    const stored = (await this.storage.get<string>(key)) ?? '';
    const days = Number(this.parameters.getIcParameterValue('vudo2GiftPromoStorageTTL') || PROMO_DAYS);
    this.announced = parsePromos(stored, days, Date.now());
    if (stored) this.store(key, serializePromos(this.announced));
    await this.loadUserGifts();
  }

  /** Uses only the response to the newest request, and only while the same user is logged in. */
  async loadUserGifts(): Promise<void> {
    const load = ++this.newestLoad;
    const user = await this.userInfo.getIUserInfo();
    if (!user || load !== this.newestLoad) return;
    this.loadSubscription.unsubscribe();
    this.loadSubscription = this.getUserGifts()
      .pipe(
        retryUntilAnswered('the gifts'),
        switchMap(async (gifts) => ({
          gifts: gifts ?? [],
          acknowledged: (await this.storage.get<readonly Gift[]>(acknowledgedKey(user.uuid))) ?? [],
        })),
      )
      .subscribe(({ gifts, acknowledged }) => this.applyGifts(gifts, acknowledged, user.uuid));
  }

  getUserGifts(): Observable<readonly Gift[] | null> {
    return this.api.get<readonly Gift[]>('/profile/gifts.html').pipe(nullIfNoContent, this.api.logErrors);
  }

  /**
   * The new status of the gift comes with the next list, which is loaded when the platform reports the change.
   */
  activateUserGift(giftUuid: string, bonusId?: number | null): Observable<VudoResponse> {
    return this.post('/profile/gift/activate.html', { giftUuid, bonusId });
  }

  activateUserGiftWithBonus(giftUuid: string, bonusId: number): Observable<VudoResponse> {
    return this.activateUserGift(giftUuid, bonusId);
  }

  /** If refused, `data` contains the reason. */
  useGift(giftUuid: string): Observable<VudoResponse<string>> {
    return this.post('/profile/gift/use.html', { giftUuid });
  }

  /** If refused, `message` contains the reason. */
  assignPromoGift(promoCode: string): Observable<VudoResponse> {
    return this.post('/profile/assignPromoGift.html', { promoCode });
  }

  getGiftsAsObservable(): Observable<readonly Gift[] | null> {
    return this.lists.asObservable();
  }

  getGiftsValue(): readonly Gift[] | null {
    return this.lists.value;
  }

  /** State of the badges. Emits from the first loaded list on. */
  getOnLoadGifts(): Observable<GiftsState> {
    return this.loadedState.asObservable();
  }

  /** Emits if the list differs from the one that the user has last seen. */
  getUnreadGifts(): Observable<GiftsState> {
    return this.unreadState.asObservable();
  }

  /** Marks the current list as seen by the user. */
  async onCloseFAB(): Promise<void> {
    this.unreadState.next(NO_GIFTS);
    const user = await this.userInfo.getIUserInfo();
    if (user) this.store(acknowledgedKey(user.uuid), this.gifts);
  }

  /** Emits each promotional gift once. */
  getGiftsPromoAsObservable(): Observable<Gift> {
    return this.promos.asObservable();
  }

  sendFreebetUnlockedEvent(data: NotificationData): void {
    this.unlockedFreebet.next(data);
  }

  getUnlockedFreebet(): Observable<NotificationData> {
    return this.unlockedFreebet.pipe(filter((data) => data !== null));
  }

  isAuthenticated(): boolean {
    return this.authState.isAuthenticated();
  }

  /** Clears the gifts of the previous user. What is stored on the device is kept for their next login. */
  clearUserGifts(): void {
    this.newestLoad++;
    this.loadSubscription.unsubscribe();
    this.announced = new Map();
    this.gifts = null;
    this.lists.next(null);
    this.loadedState.next(NO_GIFTS);
    this.unreadState.next(NO_GIFTS);
    this.unlockedFreebet.next(null);
  }

  private applyGifts(gifts: readonly Gift[], acknowledged: readonly Gift[], userUuid: string): void {
    const state = giftsState(gifts);
    this.gifts = gifts;
    this.lists.next(gifts);
    if (gifts.length) {
      if (JSON.stringify(gifts) !== JSON.stringify(acknowledged)) this.unreadState.next(state);
      this.announce(gifts, userUuid);
    } else {
      void this.storage.remove(acknowledgedKey(userUuid));
      this.unreadState.next(state);
    }
    this.loadedState.next(state);
  }

  /** Emits the promotional gifts that haven't been announced yet, one per code. */
  private announce(gifts: readonly Gift[], userUuid: string): void {
    const today = dayOf(Date.now());
    for (const gift of gifts) {
      const code = gift.giftCode ?? '';
      if (!gift.promoUrl || this.announced.has(code)) continue;
      this.announced.set(code, today);
      this.promos.next(gift);
    }
    this.store(promosKey(userUuid), serializePromos(this.announced));
  }

  private post<T>(path: string, query: Fields): Observable<VudoResponse<T>> {
    return this.api.post<VudoResponse<T>>(path, {}, query).pipe(this.api.logErrors);
  }

  private store(key: string, value: unknown): void {
    this.storage.set(key, value).catch((error) => console.warn('Could not store the gifts:', error));
  }
}

function acknowledgedKey(userUuid: string): string {
  return `qz-gifts-${userUuid}`;
}

function promosKey(userUuid: string): string {
  return `qz-gifts-${userUuid}.promo`;
}
