import type { Observable } from 'rxjs';

/** What the push channel must know of jackpots; who keeps them hands it over with `followJackpots`. */
export interface PushJackpots {
  /** Loads the jackpot configuration unless it is held; rejects when the platform does not answer. */
  load(): Promise<void>;
  /** The routing keys of the jackpots to follow, in the order in which they are subscribed. */
  routingKeys(): string[];
  /** Says that there may be more of them now. */
  readonly additions: Observable<void>;
}
