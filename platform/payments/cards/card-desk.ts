import { randomInt, randomUUID } from 'node:crypto';
import type { Account } from '../../accounts/accounts.ts';
import type { Money } from '../../accounts/money.ts';
import type { Exchange } from '../../http/router.ts';
import { OUTSIDE } from '../../outside/party-settings.ts';
import type { DepositRefusal } from '../deposit-limits.ts';
import { BEYOND_LIMITS, CANCELLED, type Card, decisionOn, wordsOf } from './test-cards.ts';

/** As the client lists them. */
export const PAID = 0;
export const WAITING = 1;
export const NOT_PAID = 2;

/** How long an order can be paid. */
const PATIENCE = 30 * 60_000;

/** How a payment ended. */
export interface CardResult {
  readonly isPaid: boolean;
  /** The bank's answer as a code, "00" for yes, and in words. */
  readonly code: string;
  readonly words: string;
  readonly approvalCode: string;
  readonly date: number;
}

/** A deposit by card that a user has asked for. */
export interface CardOrder {
  readonly uuid: string;
  readonly account: Account;
  /** Who takes the card, as the notification of the deposit names him. */
  readonly gateway: string;
  readonly amount: number;
  readonly requestDate: number;
  /** Set by `book` alone. */
  result?: CardResult;
}

/** A card that its owner has left with a gateway. */
export interface SavedCard extends Card {
  readonly token: string;
  readonly gateway: string;
  /** The order with which it was saved. */
  readonly orderUuid: string;
}

/** A payment that its owner still has to confirm. */
export interface BankCheck {
  readonly order: CardOrder;
  readonly card: Card;
  /** What the bank says once he has. */
  readonly code: string;
  /** The gateway's page that goes on from there. */
  readonly returnTo: string;
}

/** The bank's result, or the page on which the owner of the card confirms the payment. */
export type BankAnswer = { readonly result: CardResult } | { readonly checkAt: string };

/** The orders, the saved cards and the bank behind all card gateways. */
export class CardDesk {
  private readonly money: Money;
  private readonly refusalOf: DepositRefusal;
  private readonly orders = new Map<string, CardOrder>();
  private readonly checks = new Map<string, BankCheck>();
  private readonly savedCards = new WeakMap<Account, readonly SavedCard[]>();

  constructor(money: Money, refusalOf: DepositRefusal) {
    this.money = money;
    this.refusalOf = refusalOf;
  }

  open(account: Account, gateway: string, amount: number): CardOrder {
    const order = { uuid: randomUUID(), account, gateway, amount, requestDate: Date.now() };
    this.orders.set(order.uuid, order);
    return order;
  }

  order(uuid: string | null | undefined): CardOrder | undefined {
    return this.orders.get(uuid ?? '');
  }

  /** The newest first. */
  ordersOf(account: Account, gateway: string): readonly CardOrder[] {
    const orders = [...this.orders.values()];
    return orders.filter((order) => order.account === account && order.gateway === gateway).reverse();
  }

  /**
   * The one place where a gateway's result is booked. The first one counts: whoever brings another, or the
   * same again, is told that one, and the money comes once. What was not paid in time is not paid any more.
   */
  book(order: CardOrder, told: string): CardResult {
    if (order.result) return order.result;
    const { account, amount, gateway, uuid } = order;
    const isBeyond = told === '00' && this.refusalOf(account, amount) !== null;
    const code = !isOpen(order) ? CANCELLED : isBeyond ? BEYOND_LIMITS : told;
    const isPaid = code === '00';
    const approvalCode = isPaid ? String(randomInt(100_000, 1_000_000)) : '';
    order.result = { isPaid, code, words: wordsOf(code), approvalCode, date: Date.now() };
    if (isPaid) this.money.deposit(account, amount, gateway, uuid);
    return order.result;
  }

  /**
   * Has the bank decide on a payment. An answer that nobody is to hear never comes, and the connection breaks
   * where the test card says so.
   */
  async charge(order: CardOrder, card: Card, returnTo: string, { response }: Exchange): Promise<BankAnswer> {
    const { code, isChecked, answer } = decisionOn(card);
    if (answer === 'never') return NEVER;
    if (isChecked && isOpen(order)) {
      this.checks.set(order.uuid, { order, card, code, returnTo });
      return { checkAt: `${OUTSIDE}/bank/${order.uuid}` };
    }
    const result = this.book(order, code);
    if (answer !== 'lost') return { result };
    response.destroy();
    return NEVER;
  }

  /** What the owner of the card is asked on the bank's page. */
  check(uuid: string): BankCheck | undefined {
    return this.checks.get(uuid);
  }

  /** Takes the card in, once for each number. */
  save(order: CardOrder, card: Card): void {
    const { account, gateway, uuid: orderUuid } = order;
    const others = this.cardsOf(account).filter(
      (saved) => saved.gateway !== gateway || saved.maskedNumber !== card.maskedNumber,
    );
    this.savedCards.set(account, [...others, { ...card, token: randomUUID(), gateway, orderUuid }]);
  }

  savedCardsOf(account: Account, gateway: string): readonly SavedCard[] {
    return this.cardsOf(account).filter((card) => card.gateway === gateway);
  }

  /** Says whether there was one. */
  remove(account: Account, isGone: (card: SavedCard) => boolean): boolean {
    const cards = this.cardsOf(account);
    const kept = cards.filter((card) => !isGone(card));
    this.savedCards.set(account, kept);
    return kept.length < cards.length;
  }

  private cardsOf(account: Account): readonly SavedCard[] {
    return this.savedCards.get(account) ?? [];
  }
}

const NEVER = new Promise<never>(() => undefined);

const isOpen = ({ result, requestDate }: CardOrder) => !result && Date.now() < requestDate + PATIENCE;

/** An order as the client lists it. */
export function requestOf(order: CardOrder) {
  const { uuid, amount, requestDate, result } = order;
  const status = result?.isPaid ? PAID : isOpen(order) ? WAITING : NOT_PAID;
  return { uuid, amount, requestDate, status };
}
