import { randomInt, randomUUID } from 'node:crypto';
import type { Account } from '../../accounts/accounts.ts';
import type { Money } from '../../accounts/money.ts';
import type { Exchange } from '../../http/router.ts';
import { EXTERNAL_PATH } from '../../third-party/third-party-settings.ts';
import type { DepositCheck } from '../deposit-limits.ts';
import { BEYOND_LIMITS, CANCELLED, type Card, decisionOn, bankMessageFor } from './test-cards.ts';

/** Status codes of orders in clients. */
export const PAID = 0;
export const WAITING = 1;
export const NOT_PAID = 2;

/** Time in which an order can be paid, in milliseconds. */
const PAYMENT_TIMEOUT = 30 * 60_000;

/** Result of a payment. */
export interface CardResult {
  readonly isPaid: boolean;
  /** The bank's response as a code ("00" is approved) and as a text. */
  readonly code: string;
  readonly bankMessage: string;
  readonly approvalCode: string;
  readonly date: number;
}

/** A deposit by card. */
export interface CardOrder {
  readonly uuid: string;
  readonly account: Account;
  /** Name of the gateway, also used in the notification of the deposit. */
  readonly gateway: string;
  readonly amount: number;
  readonly requestDate: number;
  /** Card that the user wants to save. It's only saved if the order is paid. */
  cardToSave?: Card;
  /** Only set by `recordResult`. */
  result?: CardResult;
}

/** A card that the user has saved at a gateway. */
export interface SavedCard extends Card {
  readonly token: string;
  readonly gateway: string;
  /** Order in which the card was saved. */
  readonly orderUuid: string;
}

/** A payment that the cardholder has to confirm. */
export interface BankCheck {
  readonly order: CardOrder;
  readonly card: Card;
  /** The bank's response code after the confirmation. */
  readonly code: string;
  /** Page of the gateway to return to. */
  readonly returnTo: string;
}

/** The result, or the page on which the cardholder has to confirm the payment. */
export type BankResponse = { readonly result: CardResult } | { readonly checkAt: string };

/** Orders, saved cards and the bank, shared by all card gateways. */
export class CardPayments {
  private readonly money: Money;
  private readonly refusalOf: DepositCheck;
  private readonly orders = new Map<string, CardOrder>();
  private readonly checks = new Map<string, BankCheck>();
  private readonly savedCards = new WeakMap<Account, readonly SavedCard[]>();

  constructor(money: Money, refusalOf: DepositCheck) {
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

  /** Newest first. */
  ordersOf(account: Account, gateway: string): readonly CardOrder[] {
    const orders = [...this.orders.values()];
    return orders.filter((order) => order.account === account && order.gateway === gateway).reverse();
  }

  /**
   * Records the result of a payment; all gateways use this. Only the first result counts: later calls return it
   * again, and the money is credited once. Orders that have expired are cancelled.
   */
  recordResult(order: CardOrder, bankCode: string): CardResult {
    if (order.result) return order.result;
    const { account, amount, gateway, uuid } = order;
    const code = this.checkLimits(order, bankCode);
    const isPaid = code === '00';
    const approvalCode = isPaid ? String(randomInt(100_000, 1_000_000)) : '';
    order.result = { isPaid, code, bankMessage: bankMessageFor(code), approvalCode, date: Date.now() };
    if (isPaid) {
      this.money.deposit(account, amount, { depositAccount: gateway, depositUuid: uuid });
      if (order.cardToSave) this.save(order, order.cardToSave);
    }
    return order.result;
  }

  /**
   * Lets the bank decide on a payment. For some test cards the promise never resolves: either the bank doesn't
   * answer, or the answer is lost because the connection is closed.
   */
  async charge(
    order: CardOrder,
    card: Card,
    returnTo: string,
    { response }: Exchange,
  ): Promise<BankResponse> {
    const { code, needsConfirmation, answer } = decisionOn(card);
    if (answer === 'never') return NEVER;
    if (needsConfirmation && isOpen(order)) {
      this.checks.set(order.uuid, { order, card, code, returnTo });
      return { checkAt: `${EXTERNAL_PATH}/bank/${order.uuid}` };
    }
    const result = this.recordResult(order, code);
    if (answer !== 'lost') return { result };
    response.destroy();
    return NEVER;
  }

  /** Returns a payment that waits for confirmation on the bank's page. */
  check(uuid: string): BankCheck | undefined {
    return this.checks.get(uuid);
  }

  savedCardsOf(account: Account, gateway: string): readonly SavedCard[] {
    return this.cardsOf(account).filter((card) => card.gateway === gateway);
  }

  /** Returns whether a card was removed. */
  remove(account: Account, shouldRemove: (card: SavedCard) => boolean): boolean {
    const cards = this.cardsOf(account);
    const kept = cards.filter((card) => !shouldRemove(card));
    this.savedCards.set(account, kept);
    return kept.length < cards.length;
  }

  /** Returns the bank's code, unless the order has expired or exceeds a limit of the user. */
  private checkLimits(order: CardOrder, bankCode: string): string {
    if (!isOpen(order)) return CANCELLED;
    const isBeyondLimits = bankCode === '00' && this.refusalOf(order.account, order.amount) !== null;
    return isBeyondLimits ? BEYOND_LIMITS : bankCode;
  }

  /** Saves a card. If it was already saved, it's replaced. */
  private save(order: CardOrder, card: Card): void {
    const { account, gateway, uuid: orderUuid } = order;
    const others = this.cardsOf(account).filter(
      (saved) => saved.gateway !== gateway || saved.maskedNumber !== card.maskedNumber,
    );
    this.savedCards.set(account, [...others, { ...card, token: randomUUID(), gateway, orderUuid }]);
  }

  private cardsOf(account: Account): readonly SavedCard[] {
    return this.savedCards.get(account) ?? [];
  }
}

const NEVER = new Promise<never>(() => undefined);

const isOpen = ({ result, requestDate }: CardOrder) => !result && Date.now() < requestDate + PAYMENT_TIMEOUT;

/** An order in the format for clients. */
export function requestOf(order: CardOrder) {
  const { uuid, amount, requestDate } = order;
  return { uuid, amount, requestDate, status: statusOf(order) };
}

function statusOf(order: CardOrder): number {
  if (order.result?.isPaid) return PAID;
  return isOpen(order) ? WAITING : NOT_PAID;
}
