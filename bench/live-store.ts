import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { importClientModule } from './client-module.ts';
import type { Figures } from './run.ts';
import { deltaTexts, initText } from './live-store/live-texts.ts';

interface OpenStore {
  readonly store: { handleInitMessage(message: unknown, isPart: boolean): void };
  /** Processes a message, then reads the rows as the next frame would. */
  change(message: unknown): void;
  close(): void;
}

const ROUNDS = 25;
const ROWS = 20;

/** The client's real store, with a subscriber like the bet slip and the rows of an open live page. */
const STORE = `
  import '@angular/compiler';
  import { Injector, computed } from '@angular/core';
  import { PlatformClock } from './src/app/core/requests/platform-clock';
  import { ParameterUtils } from './src/app/core/settings/parameter-utils';
  import { LiveMessageProcessorService } from './src/app/offer-data/live/live-message-processor-service';
  import { BetRadarLmtService } from './src/app/offer-data/streams/bet-radar-lmt-service';

  export function openStore(rowCount) {
    const providers = [
      LiveMessageProcessorService,
      PlatformClock,
      { provide: ParameterUtils, useValue: { isIcParameterOn: () => false } },
      { provide: BetRadarLmtService, useValue: { lmtEnabled: () => true } },
    ];
    const injector = Injector.create({ providers });
    const store = injector.get(LiveMessageProcessorService);
    let seen = 0;
    store.getUpdateNewLiveTipOnTicketObservable().subscribe(({ matchCode }) => (seen += Number(matchCode === 10000)));
    const rows = Array.from({ length: rowCount }, (_, row) => computed(() => store.getLiveBetMap(10000 + row)));
    const change = (message) => {
      store.handleDeltaMessage(message);
      for (const row of rows) seen += row()?.size ?? 0;
    };
    return { store, change, close: () => injector.destroy() };
  }
`;

setFlagsFromString('--expose-gc');
const collectGarbage = runInNewContext('gc') as () => void;

/**
 * Measures the time from the text of an event to the updated store, compared with `JSON.parse` of the same text:
 * first 300 matches with 60,000 odds, then a minute with 1,000 changed odds per second.
 */
export async function run(): Promise<Figures> {
  const { openStore } = await importClientModule<{ openStore(rows: number): OpenStore }>(STORE);
  const init = initText();
  const deltas = deltaTexts();

  const changeAll = ({ change }: OpenStore) => deltas.forEach((text) => change(JSON.parse(text)));
  const rounds = Array.from({ length: ROUNDS }, () => {
    const open = openStore(0);
    const withRows = openStore(ROWS);
    withRows.store.handleInitMessage(JSON.parse(init), false);
    const times = {
      parseInit: time(() => JSON.parse(init)),
      init: time(() => open.store.handleInitMessage(JSON.parse(init), false)),
      parseDeltas: time(() => deltas.forEach((text) => JSON.parse(text))),
      deltas: time(() => changeAll(open)),
      deltasWithRows: time(() => changeAll(withRows)),
    };
    open.close();
    withRows.close();
    return times;
  });
  const fastest = (figure: keyof (typeof rounds)[number]) =>
    Math.min(...rounds.map((round) => round[figure]));

  const open = openStore(ROWS);
  const before = await usedHeap();
  time(() => open.store.handleInitMessage(JSON.parse(init), false));
  const afterInit = await usedHeap();
  time(() => changeAll(open));
  const afterDeltas = await usedHeap();
  open.close();
  const size = Buffer.byteLength(init);

  return {
    'full init, text in MB': (size / 1e6).toFixed(1),
    'full init, ms': fastest('init').toFixed(1),
    'full init, time as a ratio to JSON.parse': (fastest('init') / fastest('parseInit')).toFixed(2),
    'a minute of changes, text in MB': (deltas.reduce((sum, text) => sum + text.length, 0) / 1e6).toFixed(1),
    'a minute of changes, ms': fastest('deltas').toFixed(1),
    'a minute of changes, time as a ratio to JSON.parse': (
      fastest('deltas') / fastest('parseDeltas')
    ).toFixed(2),
    'a minute of changes with twenty rows that read their odds, ms': fastest('deltasWithRows').toFixed(1),
    'heap after the init as a ratio to its text': ((afterInit - before) / size).toFixed(2),
    'heap after the changes as a ratio to the text of the init': ((afterDeltas - before) / size).toFixed(2),
  };
}

/** Collects garbage first, so that a measurement does not include the garbage of the one before. */
function time(work: () => void): number {
  collectGarbage();
  const start = performance.now();
  work();
  return performance.now() - start;
}

/** Waits first, because objects with weak references are only collected after the current task. */
async function usedHeap(): Promise<number> {
  await new Promise((resolve) => setImmediate(resolve));
  collectGarbage();
  return process.memoryUsage().heapUsed;
}
