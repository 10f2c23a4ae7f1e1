import { randomUUID } from 'node:crypto';
import type { Account } from '../accounts/accounts.ts';
import type { Money } from '../accounts/money.ts';
import type { Notifications } from '../notifications/notifications.ts';
import type { Offer } from '../offer/offer.ts';
import { translateAll } from '../texts/localized-text.ts';
import { type GiftBonus, type GiftDraft, firstGifts } from './first-gifts.ts';

interface Gift extends Omit<GiftDraft, 'status'> {
  readonly uuid: string;
  status: 'GRANTED' | 'ACTIVATED' | 'USED';
  readonly activateBefore: number;
  readonly useBefore: number;
}

const WEEK = 7 * 86_400_000;

/** Gifts of all users. When they change, a notification tells the client to reload the list. */
export class Gifts {
  private readonly offer: Offer;
  private readonly money: Money;
  private readonly notifications: Notifications;
  private readonly granted = new Map<string, Gift[]>();

  constructor(offer: Offer, money: Money, notifications: Notifications) {
    this.offer = offer;
    this.money = money;
    this.notifications = notifications;
  }

  of(account: Account, language: string): readonly object[] {
    const { lastDeposit } = account;
    return this.listOf(account).map((gift) => ({
      ...(translateAll(gift, language) as Gift),
      ...(lastDeposit && { lastDeposit }),
    }));
  }

  grant(account: Account, draft: GiftDraft): void {
    this.listOf(account).push(createGift(draft));
    this.notifications.send(account, 'IUSER_GIFT');
    this.notifications.send(account, 'IUSER_GIFT_CHANGE');
  }

  /** Activates a gift. A bonus is paid at once, a free bet or free spins are used later. */
  activate(account: Account, uuid: string, bonusId: number | null): boolean {
    const gift = this.giftOf(account, uuid);
    if (gift?.status !== 'GRANTED') return false;
    const bonus = gift.bonuses.length === 1 ? gift.bonuses[0] : gift.bonuses.find(({ id }) => id === bonusId);
    if (gift.bonuses.length && !bonus) return false;

    const deposit = account.lastDeposit?.amount ?? 0;
    if (bonus && deposit < (bonus.minDeposit ?? 0)) return false;
    gift.status = 'ACTIVATED';
    if (bonus && !bonus.freeSpins) this.pay(account, gift, bonus, deposit);
    this.notifications.send(account, 'IUSER_GIFT_CHANGE');
    return true;
  }

  use(account: Account, uuid: string): boolean {
    const gift = this.giftOf(account, uuid);
    if (gift?.status !== 'ACTIVATED') return false;
    gift.status = 'USED';
    this.notifications.send(account, 'IUSER_GIFT_CHANGE');
    return true;
  }

  /** Makes a gift available again if the ticket that it paid for is not accepted. */
  giveBack(account: Account, uuid: string): void {
    const gift = this.giftOf(account, uuid);
    if (!gift) return;
    gift.status = 'ACTIVATED';
    this.notifications.send(account, 'IUSER_GIFT_CHANGE');
  }

  /** Pays the stake of a ticket with a gift. Returns `false` if the gift is not valid for this ticket. */
  stake(account: Account, uuid: string, stake: number, odd: number, leagues: readonly number[]): boolean {
    const gift = this.giftOf(account, uuid);
    if (gift?.giftType !== 'BT' || gift.amount !== stake || odd < (gift.minTotalOdd ?? 0)) return false;
    const isInLeague = leagues.every((league) => !gift.leagueId || gift.leagueId === league);
    return isInLeague && this.use(account, uuid);
  }

  reset(): void {
    this.granted.clear();
  }

  private pay(account: Account, gift: Gift, bonus: GiftBonus, deposit: number): void {
    const { bonusAmount, bonusPercent = 0, maxBonus, accountType } = bonus;
    const amount = Math.min(bonusAmount + (bonusPercent / 100) * deposit, maxBonus);
    gift.status = 'USED';
    const change = accountType === 'FB' ? { freebet: amount } : { balance: amount };
    this.money.change(account, change, { transactionType: 'BON' });
    this.notifications.send(account, 'BONUS', { amount });
  }

  private giftOf(account: Account, uuid: string): Gift | undefined {
    return this.listOf(account).find((gift) => gift.uuid === uuid);
  }

  private listOf(account: Account): Gift[] {
    const { uuid } = account.info;
    if (!this.granted.has(uuid)) {
      const drafts = account.hasGifts ? firstGifts(this.offer) : [];
      this.granted.set(uuid, drafts.map(createGift));
    }
    return this.granted.get(uuid)!;
  }
}

function createGift(draft: GiftDraft): Gift {
  const now = Date.now();
  return {
    status: 'GRANTED',
    ...draft,
    uuid: randomUUID(),
    activateBefore: now + WEEK,
    useBefore: now + 2 * WEEK,
  };
}
