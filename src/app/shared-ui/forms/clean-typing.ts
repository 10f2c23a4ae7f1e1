/**
 * Takes out of a field what `clean` leaves nothing of, and gives back the rest. A new value sends the cursor to
 * its end, also from the middle of a word, so it is led back.
 */
export function cleanTyping(field: HTMLInputElement, clean: (typed: string) => string): string {
  const { value, selectionEnd } = field;
  const text = clean(value);
  if (text !== value) {
    const place = clean(value.slice(0, selectionEnd ?? undefined)).length;
    field.value = text;
    field.setSelectionRange(place, place);
  }
  return text;
}
