/** Whether a request can carry the text as a header; the browser refuses a request with any other value. */
export function isHeaderValue(text: string | null | undefined): text is string {
  return !!text?.trim() && /^[ -~\x80-\xff]+$/.test(text);
}
