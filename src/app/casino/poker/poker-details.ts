/** The current activity in the poker room. */
export interface PinPokerDetails {
  readonly playerCount: number;
  readonly ringTableCount: number;
  readonly tournamentTableCount: number;
  readonly tournaments?: readonly PinPokerTournament[] | null;
}

/** Amounts are in hundredths, unlike the user's balance. A value of 0 always means "none". */
export interface PinPokerTournament {
  readonly name: string;
  readonly starttournament: number;
  readonly startregistration: number;
  readonly buyin: number;
  readonly entryfee: number;
  readonly minrake: number;
  readonly minhandsplayed: number;
  readonly guaranteedamount: number;
  readonly startingchips: number;
  readonly rebuycount: number;
  readonly addoncount: number;
  readonly gametype: number;
  readonly status: number;
  readonly tablesize: number;
}

/** Returns the name that players use in every language. The entry fee does not count as a buy-in. */
export function getGameType({ buyin, addoncount, rebuycount }: PinPokerTournament): string {
  if (addoncount || rebuycount) return 'Reentry';
  return buyin ? 'Freezout' : 'Freeroll';
}
