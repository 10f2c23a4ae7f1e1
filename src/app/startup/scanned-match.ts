import type { ScannedEvent } from '../prematch-screens/snap-odds-service';

const OWN_PROVIDER = 'korvan';

/**
 * Returns the running match that was scanned. Data of other providers identifies it by the last part of its
 * external id.
 */
export function scannedMatch<T extends { readonly id: number; readonly externalId?: string }>(
  { sportDataProviderCode, sportDataProviderMatchId }: ScannedEvent,
  running: readonly T[],
): T | undefined {
  const scanned = sportDataProviderMatchId?.split(':').at(-1);
  if (!scanned) return undefined;
  return running.find(({ id, externalId }) => {
    const known = sportDataProviderCode === OWN_PROVIDER ? String(id) : externalId?.split('_').at(-1);
    return known === scanned;
  });
}
