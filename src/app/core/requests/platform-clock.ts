import { Service } from '@angular/core';

/** The platform's time as its newest answer or live record tells it; a device's own clock may run hours ahead. */
@Service()
export class PlatformClock {
  private newest = 0;
  private ahead = 0;

  /** The device's clock goes on while it sleeps, as no other one does: only its lead is kept. */
  hear(time: number): void {
    if (!(time > this.newest)) return;
    this.newest = time;
    this.ahead = Math.max(Date.now() - time, 0);
  }

  /** Never later than the device's time, so that one record from the future ends no match. */
  now(): number {
    return Date.now() - this.ahead;
  }
}
