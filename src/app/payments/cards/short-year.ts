/**
 * Removes the century from a year with four digits. Users type it, and browsers fill it in. Also works while the
 * user is typing: "20" stays, "203" becomes "3".
 */
export const shortYear = (year: string): string => year.replace(/^20(?=\d)/, '');
