import { Service } from '@angular/core';
import { BehaviorSubject, type Observable, filter, map } from 'rxjs';

export interface CardFlowFlag {
  /** The way to pay that speaks, or "any" for all of them. */
  readonly origin: string;
  readonly value: boolean;
}

/** Tells the pieces of a card payment, which need not know each other, that one of them is busy. */
@Service()
export class CardPaymentHelperService {
  private readonly loading = new BehaviorSubject<CardFlowFlag>({ origin: 'any', value: false });
  private readonly disableButton = new BehaviorSubject<CardFlowFlag>({ origin: 'any', value: false });

  publishLoading(origin: string, value: boolean): void {
    this.loading.next({ origin, value });
  }

  getLoading(): Observable<CardFlowFlag> {
    return this.loading.asObservable();
  }

  publishDisableButton(origin: string, value: boolean): void {
    this.disableButton.next({ origin, value });
  }

  getDisableButton(): Observable<CardFlowFlag> {
    return this.disableButton.asObservable();
  }
}

/** What concerns this way to pay. */
export const ofOrigin = (own: string) => (flags: Observable<CardFlowFlag>) =>
  flags.pipe(
    filter(({ origin }) => origin === own || origin === 'any'),
    map(({ value }) => value),
  );
