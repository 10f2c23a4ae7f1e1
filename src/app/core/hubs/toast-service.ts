import { Service } from '@angular/core';
import { type Observable, Subject } from 'rxjs';

/** Numbered as the platform's other clients number them. */
export const ToastEventType = {
  NOTIFICATION: 0,
  TIP_TYPE: 1,
  JACKPOT: 2,
  ERROR: 3,
  MAX_NUM_OF_MATCHES_ON_TICKET: 4,
} as const;

export type ToastEventType = (typeof ToastEventType)[keyof typeof ToastEventType];

export interface ToastMessage {
  readonly eventType: ToastEventType;
  readonly message: string;
  /** Milliseconds; without it the presenter's own. */
  readonly duration?: number;
  readonly color?: string;
}

/** The hub of toasts that can come by the hundred, as notifications do; who is not listening misses them. */
@Service()
export class ToastService {
  private readonly messages = new Subject<ToastMessage>();

  pushNewToastMessage(message: ToastMessage): void {
    this.messages.next(message);
  }

  getToastChangedMessageSubject(): Observable<ToastMessage> {
    return this.messages.asObservable();
  }
}
