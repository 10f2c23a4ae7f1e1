const waiting: (() => void)[] = [];

/**
 * Does what it is given in the order in which it came, each in a task of its own: a phone needs half a second
 * for all that follows the first screen, and a tap or a frame must not wait so long.
 */
export function inTurn(work: () => void): void {
  if (waiting.push(work) === 1) setTimeout(takeTurn);
}

/** Waits for one's turn. */
export const turn = () => new Promise<void>(inTurn);

function takeTurn(): void {
  // A page in the background may begin one task a second, and nobody waits for its frames.
  const due = waiting.splice(0, document.hidden ? waiting.length : 1);
  if (waiting.length) setTimeout(takeTurn);
  for (const work of due) work();
}
