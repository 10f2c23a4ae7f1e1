/** A slip to be paid at a betting shop, as it is stored on the device. */
export class ExpressTicket {
  round?: number;

  constructor(
    readonly code: string,
    readonly uuid: string,
    readonly createDate: Date,
    /** Milliseconds since the epoch. */
    readonly firstMatchKickOff: number,
    /** "anonymous" if the user was not logged in. */
    readonly userUuid: string,
    /** Ids of the matches that were live when the slip was created. */
    readonly liveMatchIds: readonly number[] | null = null,
  ) {}
}
