import { Service } from '@angular/core';

/**
 * The platform's time, according to its latest response or live record. The device's own clock may be hours
 * ahead.
 */
@Service()
export class PlatformClock {
  private latest = 0;
  private ahead = 0;

  /** Stores only how far the device's clock is ahead, since no other clock continues while the device sleeps. */
  update(time: number): void {
    if (time > this.latest) {
      this.latest = time;
      this.ahead = Math.max(Date.now() - time, 0);
    }
  }

  /** Never later than the device's time, so that a single record with a future time doesn't end a match. */
  now(): number {
    return Date.now() - this.ahead;
  }
}
