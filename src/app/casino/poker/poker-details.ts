/** What goes on in the poker room. */
export interface PinPokerDetails {
  readonly playerCount: number;
  readonly ringTableCount: number;
  readonly tournamentTableCount: number;
  readonly tournaments?: readonly PinPokerTournament[] | null;
}

/** All money is in hundredths, unlike a player's balance; 0 stands for none everywhere. */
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

/** As players call it, in every language; the fee of the house does not count. */
export function getGameType({ buyin, addoncount, rebuycount }: PinPokerTournament): string {
  if (addoncount || rebuycount) return 'Reentry';
  return buyin ? 'Freezout' : 'Freeroll';
}
