type Value = string | number | null | undefined;

/** Builds a path, and encodes each value in it as a single segment. */
export function pathOf(texts: TemplateStringsArray, ...values: Value[]): string {
  return String.raw({ raw: texts }, ...values.map(segmentOf));
}

/**
 * Browsers resolve "..", even if encoded, which changes the address. Encoded twice, it is sent as a text that
 * matches nothing.
 */
function segmentOf(value: Value): string {
  const segment = encodeURIComponent(String(value));
  return /^\.\.?$/.test(segment) ? segment.replaceAll('.', '%252E') : segment;
}
