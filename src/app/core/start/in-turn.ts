const waiting: (() => void)[] = [];

/**
 * Runs callbacks in order, each in its own task. On a phone, all the work after the first screen takes half a
 * second. In a single task, it would delay taps and frames for that long.
 */
export function inTurn(work: () => void): void {
  if (waiting.push(work) === 1) setTimeout(takeTurn);
}

/** Resolves after the callbacks that were queued before. */
export const turn = () => new Promise<void>(inTurn);

function takeTurn(): void {
  // Browsers run only one timer a second in a background page, and it renders no frames. So run everything at
  // once.
  const due = waiting.splice(0, document.hidden ? waiting.length : 1);
  if (waiting.length) setTimeout(takeTurn);
  for (const work of due) work();
}
