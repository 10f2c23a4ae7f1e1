/** A slip to be paid at a betting shop, as the device remembers it. */
export class ExpressTicket {
  round?: number;

  constructor(
    readonly code: string,
    readonly uuid: string,
    readonly createDate: Date,
    /** Milliseconds since the epoch. */
    readonly firstMatchKickOff: number,
    /** "anonymous" without a user. */
    readonly userUuid: string,
    /** The slip's matches that were running live. */
    readonly liveMatchIds: readonly number[] | null = null,
  ) {}
}
