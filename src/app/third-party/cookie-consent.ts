const KEY = 'consent';

interface ConsentRecord {
  readonly consent: boolean;
  readonly expiration: string;
}

/** Consent expires twelve months later, at the start of that day in local time. */
export function consentExpiration(now: Date): Date {
  return new Date(now.getFullYear(), now.getMonth() + 12, now.getDate());
}

export function storeConsent(store: Storage, now: Date): void {
  const record: ConsentRecord = { consent: true, expiration: consentExpiration(now).toISOString() };
  store.setItem(KEY, JSON.stringify(record));
}

/**
 * Returns whether to ask the visitor for consent, and removes an expired answer. An answer that can't be parsed
 * counts as missing; one without a valid expiration date never expires.
 */
export function needsConsent(store: Storage, now: Date): boolean {
  const text = store.getItem(KEY);
  if (!text) return true;
  try {
    const { expiration } = JSON.parse(text) as ConsentRecord;
    const isExpired = now.getTime() > Date.parse(expiration);
    if (isExpired) store.removeItem(KEY);
    return isExpired;
  } catch {
    return true;
  }
}

export function hasStoredAnswer(store: Storage): boolean {
  return store.getItem(KEY) !== null;
}

/** Returns the stored answer, or true if there is none or it can't be parsed. */
export function consentGiven(store: Storage): unknown {
  const text = store.getItem(KEY);
  if (!text) return true;
  try {
    return (JSON.parse(text) as Partial<ConsentRecord> | null)?.consent;
  } catch {
    return true;
  }
}
