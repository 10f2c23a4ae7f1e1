import { Component, DestroyRef, inject, input, output, signal } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TranslatePipe } from '@ngx-translate/core';
import { Failure } from '../failure/failure';

/** Time in ms that an external party has before an error is shown. */
const LOAD_TIMEOUT = 10_000;

/**
 * Spinner in place of content that an external script still has to render. The page removes it when the content
 * has appeared.
 */
@Component({
  selector: 'qz-external-content-spinner',
  imports: [Failure, IonSpinner, TranslatePipe],
  template: `
    @if (hasTimedOut()) {
      <qz-failure [message]="message()" (retry)="retryLoading()" />
    } @else {
      <ion-spinner [attr.aria-label]="'global.please_wait' | translate" />
    }
  `,
  // The height of the page without its bars.
  styles: `
    :host {
      display: grid;
      place-items: center;
      min-height: calc(100dvh - var(--header-height, 160px) - var(--footer-height, 0px));
    }
  `,
})
export class ExternalContentSpinner {
  /** Error message if nothing has loaded in time. */
  readonly message = input.required<ReturnType<Failure['message']>>();
  readonly retry = output<void>();

  protected readonly hasTimedOut = signal(false);
  private timer = this.startTimer();

  constructor() {
    inject(DestroyRef).onDestroy(() => clearTimeout(this.timer));
  }

  protected retryLoading(): void {
    this.hasTimedOut.set(false);
    this.timer = this.startTimer();
    this.retry.emit();
  }

  private startTimer(): ReturnType<typeof setTimeout> {
    return setTimeout(() => this.hasTimedOut.set(true), LOAD_TIMEOUT);
  }
}
