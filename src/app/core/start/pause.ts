/** Resolves after this time in milliseconds. */
export const pause = (time: number) => new Promise<void>((resolve) => setTimeout(resolve, time));
