/** What may change while nobody touches a bet, and names of other things than the bet. */
const NOT_THE_BET = /odd|price|uuid/i;

/**
 * The uuid under which a bet goes out. The same content of the same slip has the same one, whichever tab sends it
 * and however often, and the platform takes each uuid once. The first eight digits stand for the content, the
 * others are those of the slip.
 */
export function betUuid(slipUuid: string, content: unknown): string {
  const text = JSON.stringify(content, (key, value) =>
    NOT_THE_BET.test(key) ? undefined : (value ?? undefined),
  );
  // FNV-1a
  let hash = 0x811c9dc5;
  for (const letter of text) hash = Math.imul(hash ^ letter.codePointAt(0)!, 0x01000193);
  return (hash >>> 0).toString(16).padStart(8, '0') + slipUuid.slice(8);
}
