/**
 * Cleans the text of a field with `clean` and returns the result. Setting the value moves the cursor to the end,
 * so its position is restored.
 */
export function cleanFieldText(field: HTMLInputElement, clean: (typed: string) => string): string {
  const { value, selectionEnd } = field;
  const text = clean(value);
  if (text !== value) {
    const cursor = clean(value.slice(0, selectionEnd ?? undefined)).length;
    field.value = text;
    field.setSelectionRange(cursor, cursor);
  }
  return text;
}
