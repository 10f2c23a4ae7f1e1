import { Component, DestroyRef, inject, input, output, signal } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TranslatePipe } from '@ngx-translate/core';
import { Failure } from '../failure/failure';

/** How long an outside party may take before the user is told that something is wrong. */
const PATIENCE = 10_000;

/** Stands where an outside party has yet to draw; the page takes it away when that has come. */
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
  // As high as the page, without its bars.
  styles: `
    :host {
      display: grid;
      place-items: center;
      min-height: calc(100dvh - var(--header-height, 160px) - var(--footer-height, 0px));
    }
  `,
})
export class Waiting {
  /** What is said when nothing comes. */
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
