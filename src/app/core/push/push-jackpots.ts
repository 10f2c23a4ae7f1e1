/** What the push channel must know of jackpots; the start-up binds it. */
export abstract class PushJackpots {
  /** Loads the jackpot configuration unless it is held; rejects when the platform does not answer. */
  abstract load(): Promise<void>;
  /** The routing keys of the jackpots to follow, in the order in which they are subscribed. */
  abstract routingKeys(): string[];
}
