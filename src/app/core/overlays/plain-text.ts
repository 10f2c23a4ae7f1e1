const ENTITIES: Readonly<Record<string, string>> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };

/** A text as it was written, for a message that takes markup. */
export function plainText(text: string | number | null | undefined): string {
  return String(text ?? '').replace(/[&<>"]/g, (character) => ENTITIES[character]!);
}
