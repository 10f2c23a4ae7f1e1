/** Maximum time in milliseconds that a tab can block the others, for example if it is suspended. */
const LOCK_TIMEOUT = 10_000;

/**
 * Runs the task when no other tab of this browser is running one with this name. Runs it without a lock if the
 * browser has no locks or doesn't grant one in time.
 */
export async function runWithTabLock(name: string, task: () => Promise<void>): Promise<void> {
  // Locks exist only in a secure context (HTTPS).
  const locks = navigator.locks as LockManager | undefined;
  if (!locks) return task();
  let isGranted = false;
  const runTask = () => {
    isGranted = true;
    return task();
  };
  try {
    await locks.request(name, { signal: AbortSignal.timeout(LOCK_TIMEOUT) }, runTask);
  } catch (error) {
    if (isGranted) throw error;
    await task();
  }
}
