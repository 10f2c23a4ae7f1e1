/** Timers that can all be cancelled together. */
export class Timers {
  private readonly timers = new Set<NodeJS.Timeout>();

  after(delay: number, step: () => void): void {
    const timer = setTimeout(() => {
      // Removed before the step runs, so the set holds only pending timers even if the step
      // throws.
      this.timers.delete(timer);
      step();
    }, delay);
    // An unreferenced timer doesn't keep the process running.
    this.timers.add(timer.unref());
  }

  clear(): void {
    this.timers.forEach(clearTimeout);
    this.timers.clear();
  }
}
