/** Delay before data for a payment is requested again after a failure, in ms. */
export const RETRY_DELAY = 5000;
