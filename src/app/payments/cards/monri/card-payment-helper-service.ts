import { Service } from '@angular/core';
import { BehaviorSubject, type Observable, filter, map } from 'rxjs';

export interface CardFlowFlag {
  /** The payment method to which the flag applies, or "any" for all of them. */
  readonly origin: string;
  readonly value: boolean;
}

/** Shares the busy state between the components of a card payment, which don't depend on each other. */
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

/** Keeps only the flags for this payment method. */
export const ofOrigin = (own: string) => (flags: Observable<CardFlowFlag>) =>
  flags.pipe(
    filter(({ origin }) => origin === own || origin === 'any'),
    map(({ value }) => value),
  );
