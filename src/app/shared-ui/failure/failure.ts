import { Component, ElementRef, inject, input, output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { interval, merge } from 'rxjs';
import { onlineAgain } from '../../core/device/online-again';
import { EmptyState } from '../empty-state/empty-state';

/** Interval of the automatic retries in ms. */
const RETRY_INTERVAL = 15_000;

/**
 * Error message with a retry button. While it is visible, it also retries by itself: at an interval, and as soon
 * as the device is online again.
 */
@Component({
  selector: 'qz-failure',
  imports: [EmptyState, TranslatePipe],
  template: `
    <qz-empty-state
      [message]="message() | translate"
      [action]="'global.try_again' | translate"
      (act)="retry.emit()"
    />
  `,
  styles: ':host { display: block }',
})
export class Failure {
  readonly message = input<
    | 'card_payment.unavailable'
    | 'esports.unavailable'
    | 'global.error'
    | 'kero.unavailable'
    | 'offer.failed'
    | 'results.failed'
  >('global.error');
  readonly retry = output<void>();

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    merge(interval(RETRY_INTERVAL), onlineAgain())
      .pipe(takeUntilDestroyed())
      .subscribe(() => {
        if (host.offsetHeight) this.retry.emit();
      });
  }
}
