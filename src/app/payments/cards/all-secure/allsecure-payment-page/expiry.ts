export const isMonth = (text: string): boolean => /^(0?[1-9]|1[0-2])$/.test(text);

/** Returns whether a card has expired. It is valid until the end of the month; the year has two digits. */
export const isExpired = (month: string, year: string, now: Date): boolean =>
  isMonth(month) && /^\d\d$/.test(year) && new Date(2000 + Number(year), Number(month)) <= now;
