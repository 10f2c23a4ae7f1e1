import { Service } from '@angular/core';
import { type Observable, Subject } from 'rxjs';

/** The numbers are the same as in the platform's other clients. */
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
  /** In milliseconds. By default, the component that shows the toast decides. */
  readonly duration?: number;
  readonly color?: string;
}

/**
 * Publishes toasts that can arrive by the hundred, such as notifications. They are lost if there is no
 * subscriber.
 */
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
