import type { Observable } from 'rxjs';

/** What the push channel needs from the jackpots. Passed to it with `setJackpots`. */
export interface PushJackpots {
  /** Loads the jackpot configuration if it isn't loaded yet. Rejects if the platform doesn't respond. */
  load(): Promise<void>;
  /** Loads the current values, because earlier pushes were missed. */
  catchUp(): void;
  /** Routing keys of the jackpots to subscribe to, in this order. */
  routingKeys(): string[];
  /** Emits when there may be new jackpots. */
  readonly additions: Observable<void>;
}
