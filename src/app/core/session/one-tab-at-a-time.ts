/** A tab that has fallen asleep while it was its turn holds up the others no longer than this. */
const LONGEST_TURN = 10_000;

/** Does the task when no other tab of this browser is at the same; where tabs cannot wait for each other, at once. */
export async function oneTabAtATime(name: string, task: () => Promise<void>): Promise<void> {
  // Only a page with a safe connection has locks.
  const locks = navigator.locks as LockManager | undefined;
  if (!locks) return task();
  const signal = AbortSignal.timeout(LONGEST_TURN);
  await locks.request(name, { signal }, task).catch(task);
}
