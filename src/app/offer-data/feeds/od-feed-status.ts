/** State of one odds feed, as the platform sends it. */
export interface OdFeedStatus {
  readonly code: string;
  /** "D" is down, anything else up. */
  readonly status: string;
  readonly manualBetDisabled?: boolean;
  readonly disableBetOnDown?: boolean;
  readonly lastStatusChangeAt: number;
  /** How long the feed may be down before betting on it is disabled, in milliseconds. */
  readonly disableBetDelay: number;
}

export function isBettingDisabled(feed: OdFeedStatus | undefined, now: number): boolean {
  if (!feed) return false;
  const isDownTooLong = feed.status === 'D' && now > feed.lastStatusChangeAt + feed.disableBetDelay;
  return !!feed.manualBetDisabled || (!!feed.disableBetOnDown && isDownTooLong);
}
