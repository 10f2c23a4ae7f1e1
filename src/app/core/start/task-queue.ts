const queue: (() => void)[] = [];

/**
 * Runs callbacks in order, each in its own task. On a phone, all the work after the first screen takes half a
 * second. In a single task, it would delay taps and frames for that long.
 */
export function enqueueTask(task: () => void): void {
  if (queue.push(task) === 1) setTimeout(processQueue);
}

/** Resolves after the callbacks that were queued before. */
export const nextTask = () => new Promise<void>((resolve) => enqueueTask(resolve));

function processQueue(): void {
  // Browsers run only one timer a second in a background page, and it renders no frames. So run everything at
  // once.
  const tasks = queue.splice(0, document.hidden ? queue.length : 1);
  if (queue.length) setTimeout(processQueue);
  for (const task of tasks) task();
}
