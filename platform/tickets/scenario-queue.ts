interface Scenario {
  /** How many times it applies; once by default. */
  readonly times?: number;
}

/** Queue of scenarios that tests have set for the next requests. */
export class ScenarioQueue<T extends Scenario> {
  private readonly scenarios: T[] = [];

  add(scenario: T): void {
    for (let time = 0; time < (scenario.times ?? 1); time++) this.scenarios.push(scenario);
  }

  next(): T | undefined {
    return this.scenarios.shift();
  }

  reset(): void {
    this.scenarios.length = 0;
  }
}
