/** Returns whether the text can be sent as a header. Browsers refuse requests with any other value. */
export function isHeaderValue(text: string | null | undefined): text is string {
  return !!text?.trim() && /^[ -~\x80-\xff]+$/.test(text);
}
