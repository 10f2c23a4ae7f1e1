const FEED = 'BA';

/**
 * Returns the id of the match at the tracker's provider, taken from the id at the odds feed ("BA_123456") or
 * from the provider's own id.
 */
export function exefeedMatchId(externalId?: string | null, liveId?: string | null): string | null {
  const id = externalId?.startsWith(FEED)
    ? externalId.split('_')[1]
    : externalId && liveId?.startsWith(FEED)
      ? null
      : liveId;
  return id && id !== '0' ? id : null;
}
