type Value = string | number | null | undefined;

/** Writes a path with every value in it encoded as one segment. */
export function pathOf(texts: TemplateStringsArray, ...values: Value[]): string {
  return String.raw({ raw: texts }, ...values.map(segmentOf));
}

/** A browser follows "..", encoded or not, to another address: it goes out as a text that names nothing. */
function segmentOf(value: Value): string {
  const segment = encodeURIComponent(String(value));
  return /^\.\.?$/.test(segment) ? segment.replaceAll('.', '%252E') : segment;
}
