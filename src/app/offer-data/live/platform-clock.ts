/** The platform's time as its newest live record tells it; a device's own clock may run hours ahead. */
export class PlatformClock {
  private newest = 0;
  private heardAt = 0;

  hear(time: number): void {
    if (!(time > this.newest)) return;
    this.newest = time;
    this.heardAt = performance.now();
  }

  /** Never later than the device's time, so that one record from the future ends no match. */
  now(): number {
    const now = Date.now();
    return this.newest ? Math.min(now, this.newest + performance.now() - this.heardAt) : now;
  }
}
