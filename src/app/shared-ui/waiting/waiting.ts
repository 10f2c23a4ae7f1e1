import { Component, DestroyRef, inject, input, output, signal } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TranslatePipe } from '@ngx-translate/core';
import { Failure } from '../failure/failure';

/** Time in ms that an external party has before an error is shown. */
const PATIENCE = 10_000;

/**
 * Spinner in place of content that an external script still has to render. The page removes it when the content
 * has appeared.
 */
@Component({
  selector: 'qz-waiting',
  imports: [Failure, IonSpinner, TranslatePipe],
  template: `
    @if (isLate()) {
      <qz-failure [message]="message()" (retry)="tryAgain()" />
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
export class Waiting {
  /** Error message if nothing has loaded in time. */
  readonly message = input.required<ReturnType<Failure['message']>>();
  readonly retry = output<void>();

  protected readonly isLate = signal(false);
  private patience = this.wait();

  constructor() {
    inject(DestroyRef).onDestroy(() => clearTimeout(this.patience));
  }

  protected tryAgain(): void {
    this.isLate.set(false);
    this.patience = this.wait();
    this.retry.emit();
  }

  private wait(): ReturnType<typeof setTimeout> {
    return setTimeout(() => this.isLate.set(true), PATIENCE);
  }
}
