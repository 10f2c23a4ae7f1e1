/** What a payment needs to know and could not be read is read again after so many milliseconds. */
export const AGAIN = 5000;
