const FEED = 'BA';

/**
 * Returns the id of the match at the tracker's provider, taken from the id at the odds feed ("BA_123456") or
 * from the provider's own id.
 */
export function exefeedMatchId(externalId?: string | null, liveId?: string | null): string | null {
  let id = liveId;
  if (externalId?.startsWith(FEED)) id = externalId.split('_')[1];
  else if (externalId && liveId?.startsWith(FEED)) id = null;
  return id && id !== '0' ? id : null;
}
