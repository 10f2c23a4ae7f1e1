import type { TicketMatch } from './ticket-match';
import type { TicketSystem } from './ticket-system';

/** Number of combinations, the sum of their odds and the lowest of these odds. */
export class CResult {
  constructor(
    public numOfCombination = 0,
    public maxOdd = numOfCombination,
    public minOdd = numOfCombination,
  ) {}

  /**
   * Adds the combinations for another number of hits. A `minOdd` of 1 or less is not set yet and gets replaced.
   */
  applySystemHit(hit: CResult): void {
    this.numOfCombination += hit.numOfCombination;
    this.maxOdd += hit.maxOdd;
    if (this.minOdd <= 1 || hit.minOdd < this.minOdd) this.minOdd = hit.minOdd;
  }

  /** Combines every combination so far with every one of another system. */
  applySystem(system: CResult): void {
    this.numOfCombination *= system.numOfCombination;
    this.maxOdd *= system.maxOdd;
    this.minOdd *= system.minOdd;
  }

  toString(): string {
    return `CResult{numOfCombination=${this.numOfCombination}, maxOdd=${this.maxOdd}, minOdd=${this.minOdd}}`;
  }
}

/** Calculates number and odds of a slip's combinations without listing them, so that large systems stay fast. */
export class CombinationCalculator {
  /** `countsPendingOdds`: whether to use changed odds that the user has not accepted yet. */
  constructor(private readonly countsPendingOdds: () => boolean = () => false) {}

  max(systems: ReadonlyMap<string, TicketSystem>): CResult {
    const result = new CResult(1);
    for (const { matches, hits } of systems.values()) result.applySystem(this.ofSystem(matches, hits));
    return result;
  }

  maxSystemSimulation(matches: ReadonlyMap<number, TicketMatch>, hit: number): CResult {
    return this.ofSystem(matches, [hit]);
  }

  /** Calculates the choices of k matches with one tip on each. */
  sumOfCombMult2(matches: ReadonlyMap<number, TicketMatch>, k: number): CResult {
    return combine(this.valuesOf(matches), k);
  }

  printCoefs(results: readonly (CResult | null | undefined)[]): void {
    results.forEach((result, position) => result && console.log(`coef=${position} ${result}`));
  }

  private ofSystem(matches: ReadonlyMap<number, TicketMatch>, hits: readonly number[]): CResult {
    const values = this.valuesOf(matches);
    const result = new CResult(0);
    for (const hit of hits) result.applySystemHit(combine(values, hit));
    return result;
  }

  /** Returns for each match the number of its tips, the sum of their odds and the lowest odd. */
  private valuesOf(matches: ReadonlyMap<number, TicketMatch>): CResult[] {
    const countsPending = this.countsPendingOdds();
    return Array.from(matches.values(), ({ tipTypes }) => {
      const value = new CResult(tipTypes.size, 0, Number.MAX_SAFE_INTEGER);
      for (const tip of tipTypes.values()) {
        const odd = (countsPending ? tip.pendingOdd() : null) ?? tip.odd;
        value.maxOdd += odd;
        value.minOdd = Math.min(value.minOdd, odd);
      }
      return value;
    });
  }
}

function combine(matches: readonly CResult[], k: number): CResult {
  if (matches.length < k || k < 1) {
    console.error('size of matches cannot be smaller than hits');
    return new CResult();
  }
  // choices[count] combines all choices of `count` matches out of those so far.
  const choices = [new CResult(1), ...Array.from({ length: k }, () => new CResult(0, 0, Infinity))];
  matches.forEach((match, index) => {
    // Begin with the most matches, so that no choice contains this match twice.
    for (let count = Math.min(index + 1, k); count > 0; count--) {
      const [choice, smaller] = [choices[count]!, choices[count - 1]!];
      choice.numOfCombination += match.numOfCombination * smaller.numOfCombination;
      choice.maxOdd += match.maxOdd * smaller.maxOdd;
      choice.minOdd = Math.min(choice.minOdd, match.minOdd * smaller.minOdd);
    }
  });
  return choices[k]!;
}
