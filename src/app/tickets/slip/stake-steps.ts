/** "10, 20, 50": the stakes that the plus and minus buttons step through. */
export function stakeSteps(text: string | null): number[] {
  return text ? text.split(',').map((step) => Number(step.trim())) : [];
}

export function nextStake(steps: readonly number[], stake: number): number {
  return steps.find((step) => step > stake) ?? stake;
}

export function previousStake(steps: readonly number[], stake: number): number {
  return steps.findLast((step) => step < stake) ?? stake;
}
