/** Keys that are ignored, because their values can change although the bet stays the same. */
const IGNORED_KEYS = /odd|price|uuid/i;

/**
 * Returns the uuid to send a bet with. The same content of the same slip always has the same uuid, in every tab
 * and at every retry, and the platform accepts each uuid only once. The first eight digits are a hash of the
 * content, the others are those of the slip's uuid.
 */
export function betUuid(slipUuid: string, content: unknown): string {
  const text = JSON.stringify(content, (key, value) =>
    IGNORED_KEYS.test(key) ? undefined : (value ?? undefined),
  );
  // FNV-1a
  let hash = 0x811c9dc5;
  for (const letter of text) hash = Math.imul(hash ^ letter.codePointAt(0)!, 0x01000193);
  return (hash >>> 0).toString(16).padStart(8, '0') + slipUuid.slice(8);
}
