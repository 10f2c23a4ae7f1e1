const KEY = 'consent';

interface ConsentRecord {
  readonly consent: boolean;
  readonly expiration: string;
}

/** A consent holds until local midnight twelve months after the day it was given. */
export function consentExpiration(now: Date): Date {
  return new Date(now.getFullYear(), now.getMonth() + 12, now.getDate());
}

export function storeConsent(store: Storage, now: Date): void {
  const record: ConsentRecord = { consent: true, expiration: consentExpiration(now).toISOString() };
  store.setItem(KEY, JSON.stringify(record));
}

/** Whether the visitor must be asked. An expired consent is forgotten; one that cannot be read is none. */
export function needsConsent(store: Storage, now: Date): boolean {
  const text = store.getItem(KEY);
  if (!text) return true;
  try {
    const { expiration } = JSON.parse(text) as ConsentRecord;
    if (now.getTime() <= new Date(expiration).getTime() || Number.isNaN(Date.parse(expiration))) return false;
    store.removeItem(KEY);
    return true;
  } catch {
    return true;
  }
}

export function hasAnswered(store: Storage): boolean {
  return store.getItem(KEY) !== null;
}

/** A visitor who was never asked, or whose answer can't be read, has not refused. */
export function consentGiven(store: Storage): unknown {
  const text = store.getItem(KEY);
  if (!text) return true;
  try {
    return (JSON.parse(text) as Partial<ConsentRecord> | null)?.consent;
  } catch {
    return true;
  }
}
