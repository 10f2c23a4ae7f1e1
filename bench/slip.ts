import { importClientModule } from './client-module.ts';
import type { Figures } from './run.ts';

interface OpenSlip {
  /** Does the same work as a tap or a changed live odd, up to the text that is stored on the device. */
  recalculate(): void;
  /** Only reads every tip, as a baseline. */
  pass(): number;
  readonly combinations: number;
}

const SLIP = `
  import { slipOf, slipParameters, NOW } from './src/testing/slip-fixture';
  import { storeTicket } from './src/app/tickets/slip/ticket';
  import { TicketProcessor } from './src/app/tickets/slip/ticket-processor';

  const settings = {
    BET_MINIMALNA_UPLATA: 20,
    BET_MAKSIMALNA_ISPLATA: 1e7,
    BET_MAX_PAYOUT_PER_RISK_LEVEL: '1;1e7#2;5e6#3;1e6',
    BONUS_SCHEME: 'P',
    BONUS_PARAMETERS: '10#1#0#2#0#3#0#4#3#5#5#6#7#7#10#8#13#9#16#10#20',
    BET_TAXRATE: 15,
    BET_TAX_TYPE: 'MK2',
  };

  export function openSlip(systems, tipsPerMatch) {
    let written = '';
    const store = { get: async () => null, set: async (key, value) => void (written = JSON.stringify(value)) };
    const context = { parameters: slipParameters(settings), store, now: () => NOW, onCalculated() {}, onChanged() {} };
    const processor = new TicketProcessor(context, { prematch: 8, live: 1 });
    const odds = (match) => Array.from({ length: tipsPerMatch }, (_, tip) => 1.5 + ((match * 7 + tip * 3) % 20) / 10);
    const sketches = systems.map(({ size, hits }, index) => ({
      id: String(index + 1),
      hits,
      matches: Array.from({ length: size }, (_, match) => odds(match)),
    }));
    return processor.whenStoreRead().then(() => {
      processor.loadTicketFromStorage(JSON.parse(JSON.stringify(storeTicket(slipOf(100, sketches)))));
      processor.calculateNumberOfCombinations();
      return {
        combinations: processor.getTicket().noOfCombinations,
        recalculate: () => processor.calculateNumberOfCombinations(),
        pass: () => {
          let sum = 0;
          for (const { matches } of processor.getTicket().systems.values())
            for (const { tipTypes } of matches.values()) for (const { odd } of tipTypes.values()) sum += odd;
          return sum;
        },
      };
    });
  }
`;

const ROUNDS = 300;

/**
 * Measures one recalculation of a system slip, and of the largest slip that a platform with the usual limits
 * accepts.
 */
export async function run(): Promise<Figures> {
  const { openSlip } = await importClientModule<{
    openSlip(
      systems: readonly { readonly size: number; readonly hits: readonly number[] }[],
      tips: number,
    ): Promise<OpenSlip>;
  }>(SLIP);
  const upTo = (count: number) => Array.from({ length: count }, (_, index) => index + 1);
  const usual = await openSlip(
    [
      { size: 7, hits: [3, 4] },
      { size: 7, hits: [5] },
      { size: 6, hits: [2, 3] },
    ],
    1,
  );
  const half = await openSlip([{ size: 20, hits: upTo(20) }], 8);
  const largest = await openSlip([{ size: 40, hits: upTo(40) }], 8);
  const [usualTime, halfTime, largestTime] = [usual, half, largest].map((slip) => median(slip.recalculate));
  return {
    '20 matches in three systems, combinations': usual.combinations,
    '20 matches in three systems, ms': usualTime!.toFixed(3),
    '20 matches in three systems, time as a ratio to an empty pass': (
      usualTime! / median(usual.pass)
    ).toFixed(1),
    '40 matches with 8 tips each and every number of hits, combinations':
      largest.combinations.toExponential(1),
    '40 matches with 8 tips each and every number of hits, ms': largestTime!.toFixed(3),
    '40 matches with 8 tips each and every number of hits, time as a ratio to an empty pass': (
      largestTime! / median(largest.pass)
    ).toFixed(1),
    'twice the matches, times the combinations': (largest.combinations / half.combinations).toExponential(1),
    'twice the matches, times the time': (largestTime! / halfTime!).toFixed(1),
  };
}

function median(work: () => unknown): number {
  const times = Array.from({ length: ROUNDS }, () => {
    const start = performance.now();
    work();
    return performance.now() - start;
  });
  return times.sort((a, b) => a - b)[ROUNDS / 2]!;
}
