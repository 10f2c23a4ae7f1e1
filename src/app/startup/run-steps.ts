import { inTurn } from '../core/start/in-turn';

export type Step = () => unknown;

/** Starts them in the order in which they stand, without waiting for what they do. */
export function startSteps(steps: readonly Step[]): void {
  for (const step of steps) inTurn(() => void runStep(step));
}

/** Runs the steps one after another, each when the one before has ended, well or badly. */
export async function runInTurn(steps: readonly Step[]): Promise<void> {
  for (const step of steps) await runStep(step);
}

export async function runStep(step: Step): Promise<void> {
  try {
    await step();
  } catch (error) {
    console.error('A step of the start failed:', error);
  }
}
