const CLOSING_HOUR = 23;
const OPENING_HOUR = 8;

const twoDigits = (number: number) => String(number).padStart(2, '0');

/**
 * Formats the time until which an express ticket can be paid, like "05.03. 23:00". A time at night, when the
 * shops are closed, becomes 23:00 of the evening before. The platform sends milliseconds or a date; any other
 * text is returned unchanged.
 */
export function expressTicketDate(time: string | number | null | undefined): string {
  const text = String(time ?? '');
  const date = new Date(Number(text) || text);
  if (Number.isNaN(date.getTime())) return text;
  if (date.getHours() === CLOSING_HOUR) date.setMinutes(0, 0, 0);
  if (date.getHours() <= OPENING_HOUR) {
    date.setDate(date.getDate() - 1);
    date.setHours(CLOSING_HOUR, 0, 0, 0);
  }
  const [day, month, hour, minute] = [
    date.getDate(),
    date.getMonth() + 1,
    date.getHours(),
    date.getMinutes(),
  ].map(twoDigits);
  return `${day}.${month}. ${hour}:${minute}`;
}
