import { FEEDS, type FeedCode } from './providers.ts';

/** State of an odds feed, as sent to clients. */
export interface FeedStatus {
  readonly code: FeedCode;
  /** "U" is up, "D" is down. */
  readonly status: 'U' | 'D';
  readonly manualBetDisabled: boolean;
  readonly disableBetOnDown: boolean;
  readonly lastStatusChangeAt: number;
  /** Milliseconds that a feed may be down before betting on its matches stops. */
  readonly disableBetDelay: number;
}

/** State of the odds feeds. */
export class Feeds {
  private statuses = new Map<FeedCode, FeedStatus>();

  constructor() {
    this.reset();
  }

  all(): Readonly<Record<string, FeedStatus>> {
    return Object.fromEntries(this.statuses);
  }

  change(code: string, change: Partial<FeedStatus>): FeedStatus | undefined {
    const old = this.statuses.get(code as FeedCode);
    if (!old) return undefined;
    const hasNewStatus = change.status !== undefined && change.status !== old.status;
    const status = {
      ...old,
      ...(hasNewStatus && { lastStatusChangeAt: Date.now() }),
      ...change,
      code: old.code,
    };
    this.statuses.set(old.code, status);
    return status;
  }

  reset(): void {
    this.statuses = new Map(
      FEEDS.map((code) => [
        code,
        {
          code,
          status: 'U',
          manualBetDisabled: false,
          disableBetOnDown: true,
          lastStatusChangeAt: Date.now(),
          disableBetDelay: 5000,
        },
      ]),
    );
  }
}
