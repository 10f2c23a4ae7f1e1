const FEED = 'BA';

/** The match at the tracker's provider, from its id at the odds feed ("BA_123456") or from its own. */
export function exefeedMatchId(externalId?: string | null, liveId?: string | null): string | null {
  const id = externalId?.startsWith(FEED)
    ? externalId.split('_')[1]
    : externalId && liveId?.startsWith(FEED)
      ? null
      : liveId;
  return id && id !== '0' ? id : null;
}
