import type { Browser } from '@playwright/test';
import type { PlainPage } from './plain-page.ts';

const FRAME_COUNT_TIME = 15_000;
const MINUTE = 60_000;
/** Part of the template of a live odd. It identifies the template's function in the built client. */
const ODD_TEMPLATE = 'odd-change odd-btn live-odd ';
/** The template function runs once to create the elements and once to fill them. */
const RUNS_TO_CREATE = 2;

interface Metrics {
  readonly metrics: readonly { readonly name: string; readonly value: number }[];
}

interface TraceEvent {
  readonly name: string;
  readonly tid: number;
  /** CPU time of the thread in µs. It does not include other work of the machine. */
  readonly tdur?: number;
  readonly args: { readonly name?: string };
}

interface Coverage {
  readonly result: readonly {
    readonly url: string;
    readonly functions: readonly {
      readonly functionName: string;
      readonly ranges: readonly {
        readonly startOffset: number;
        readonly endOffset: number;
        readonly count: number;
      }[];
    }[];
  }[];
}

export const wait = (time: number) => new Promise((resolve) => setTimeout(resolve, time));

/**
 * Returns the share of a minute for which the page's main thread is busy. In a shorter time, a single garbage
 * collection would distort the result.
 */
export async function mainThreadShare(page: PlainPage): Promise<number> {
  await page.send('Performance.enable', { timeDomain: 'threadTicks' });
  const busyTime = async () => {
    const { metrics } = await page.send<Metrics>('Performance.getMetrics');
    return 1000 * metrics.find(({ name }) => name === 'TaskDuration')!.value;
  };
  const [start, before] = [performance.now(), await busyTime()];
  await wait(MINUTE);
  return ((await busyTime()) - before) / (performance.now() - start);
}

/**
 * Returns the duration of each main-thread task while `meanwhile` runs, in ms. Only one page may be open in the
 * browser.
 */
export async function watchTasks(
  browser: Browser,
  meanwhile: () => Promise<unknown> = () => wait(MINUTE),
): Promise<readonly number[]> {
  const devtools = await browser.newBrowserCDPSession();
  const events: TraceEvent[] = [];
  devtools.on('Tracing.dataCollected', ({ value }) => events.push(...(value as unknown as TraceEvent[])));
  const tracingComplete = new Promise((resolve) => devtools.once('Tracing.tracingComplete', resolve));
  await devtools.send('Tracing.start', { categories: 'toplevel', transferMode: 'ReportEvents' });
  await meanwhile();
  await devtools.send('Tracing.end');
  await tracingComplete;
  await devtools.detach();

  const pages = events.filter(({ name, args }) => name === 'thread_name' && args.name === 'CrRendererMain');
  const threads = new Set(pages.map(({ tid }) => tid));
  const tasks = events.filter(
    ({ name, tid }) => name === 'ThreadControllerImpl::RunTask' && threads.has(tid),
  );
  return tasks.map(({ tdur = 0 }) => tdur / 1000);
}

/** Returns how many frames per second the page draws. */
export function countFrames(page: PlainPage, time = FRAME_COUNT_TIME): Promise<number> {
  return page.evaluate(async (watched) => {
    const start = performance.now();
    let frames = 0;
    let now = start;
    while (now - start < watched) {
      now = await new Promise<number>((resolve) => requestAnimationFrame(resolve));
      frames++;
    }
    return (1000 * frames) / (now - start);
  }, time);
}

/**
 * Returns how often the template of an odd button runs for each button that changes its look: another odd,
 * colour or lock. Buttons of matches that are new in the list don't count as redrawn, but those of a recreated
 * row do.
 */
export async function countRedraws(page: PlainPage): Promise<number> {
  await page.send('Profiler.enable');
  await page.send('Profiler.startPreciseCoverage', { callCount: true, detailed: false });
  const { changed, added } = await page.evaluate(watchOdds, MINUTE);
  const { result } = await page.send<Coverage>('Profiler.takePreciseCoverage');
  await page.send('Profiler.disable');

  let runs = 0;
  for (const { url, functions } of result.filter((script) => script.url.endsWith('.js'))) {
    const text = await (await fetch(url)).text();
    for (const { functionName, ranges } of functions) {
      const { startOffset, endOffset, count } = ranges[0]!;
      const isOddTemplate =
        functionName === 'template' && text.slice(startOffset, endOffset).includes(ODD_TEMPLATE);
      if (isOddTemplate) runs += count;
    }
  }
  return (runs - RUNS_TO_CREATE * added) / changed;
}

/** Runs in the page. Counts the buttons that changed their look, and the buttons of new matches. */
async function watchOdds(time: number): Promise<{ changed: number; added: number }> {
  let shown = new Map<Element, string>();
  let matches = new Set<string | null>();
  let changed = 0;
  let added = 0;
  const look = () => {
    const [shownBefore, matchesBefore] = [shown, matches];
    [shown, matches] = [new Map(), new Set()];
    for (const row of document.querySelectorAll('qz-live-match article')) {
      const match = row.getAttribute('aria-label');
      matches.add(match);
      for (const button of row.querySelectorAll('.live-odd')) {
        const now = button.className + button.textContent;
        const before = shownBefore.get(button);
        if (before && before !== now) changed++;
        if (!before && !matchesBefore.has(match)) added++;
        shown.set(button, now);
      }
    }
  };
  look();
  added = 0;
  const observer = new MutationObserver(look);
  observer.observe(document.body, { subtree: true, childList: true, characterData: true, attributes: true });
  await new Promise((resolve) => setTimeout(resolve, time));
  observer.disconnect();
  return { changed, added };
}
