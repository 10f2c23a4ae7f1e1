import { Component, type OnInit, computed, inject, input, output, signal, DestroyRef } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { timer } from 'rxjs';
import { PlatformClock } from '../../../core/requests/platform-clock';

/** Longest time in milliseconds that an offer is valid. */
const MAX_OFFER_DURATION = 30_000;

/** Counts down the seconds until an offer expires, and then emits an event. */
@Component({
  selector: 'qz-tablet-prepayment-countdown',
  imports: [TranslatePipe],
  template: `
    @if (withMessage()) {
      {{ 'prepayout.seconds_left' | translate: { seconds: secondsLeft() } }}
    } @else {
      {{ secondsLeft() }}
    }
  `,
  host: { role: 'timer' },
})
export class PrepaymentCountdown implements OnInit {
  readonly withMessage = input(false);
  /** The offer's deadline, in milliseconds since the epoch. */
  readonly date = input.required<number>();
  readonly cashoutTimeout = output<void>();

  protected readonly secondsLeft = computed(() => Math.max(Math.ceil((this.end() - this.now()) / 1000), 0));
  private readonly now = signal(Date.now());
  private readonly end = signal(Infinity);
  private readonly clock = inject(PlatformClock);
  private readonly destroyRef = inject(DestroyRef);

  ngOnInit(): void {
    const left = this.date() - this.clock.now();
    // If the device's clock is ahead and the platform's time is not known yet, every offer would seem to be
    // expired.
    this.end.set(Date.now() + (left > 0 ? Math.min(left, MAX_OFFER_DURATION) : MAX_OFFER_DURATION));
    const ticks = timer(0, 250)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => {
        this.now.set(Date.now());
        if (this.now() < this.end()) return;
        ticks.unsubscribe();
        this.cashoutTimeout.emit();
      });
  }
}
