export type Step = () => unknown;

/** Starts the steps one after another without waiting; a failing one stops neither the next nor the app. */
export function startSteps(steps: readonly Step[]): void {
  for (const step of steps) void runStep(step);
}

/** Runs the steps one after another, each when the one before has ended, well or badly. */
export async function runInTurn(steps: readonly Step[]): Promise<void> {
  for (const step of steps) await runStep(step);
}

async function runStep(step: Step): Promise<void> {
  try {
    await step();
  } catch (error) {
    console.error('A step of the start failed:', error);
  }
}
