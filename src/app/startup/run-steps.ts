import { enqueueTask } from '../core/start/task-queue';

export type Step = () => unknown;

/** Starts the steps in order, without waiting for their results. */
export function startSteps(steps: readonly Step[]): void {
  for (const step of steps) enqueueTask(() => void runStep(step));
}

/** Runs the steps one after another. Each starts when the previous one has ended, even if that has failed. */
export async function runSequentially(steps: readonly Step[]): Promise<void> {
  for (const step of steps) await runStep(step);
}

export async function runStep(step: Step): Promise<void> {
  try {
    await step();
  } catch (error) {
    console.error('A startup step failed:', error);
  }
}
