export const isMonth = (text: string): boolean => /^(0?[1-9]|1[0-2])$/.test(text);

/** A card is good for the whole last month that it names; the year comes without its century. */
export const isExpired = (month: string, year: string, now: Date): boolean =>
  isMonth(month) && /^\d\d$/.test(year) && new Date(2000 + Number(year), Number(month)) <= now;
