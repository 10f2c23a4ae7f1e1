/**
 * Runs in the page: the script of the feed, with the global object `dga` for the client. Sent to the browser as
 * source text, so it must not use anything outside of this function.
 */
export function tableFeed(): void {
  const base = new URL('.', (document.currentScript as HTMLScriptElement).src);
  const followed = new Set<string>();
  let timer: ReturnType<typeof setInterval> | undefined;
  const tell = async (file: string, shape: (answer: unknown) => unknown) => {
    const answer = await fetch(new URL(file, base)).catch(() => null);
    if (answer?.ok && timer !== undefined) dga.onMessage?.(shape(await answer.json()));
  };
  const tellOf = (table: string) => tell(`${encodeURIComponent(table)}.json`, (answer) => answer);
  const dga = {
    onConnect: undefined as (() => void) | undefined,
    onMessage: undefined as ((message: unknown) => void) | undefined,
    connect() {
      timer = setInterval(() => followed.forEach((table) => void tellOf(table)), 5000);
      setTimeout(() => dga.onConnect?.());
    },
    available: () => tell('tables.json', (tableKey) => ({ tableKey })),
    subscribe(_casino: string, table: string) {
      followed.add(table);
      void tellOf(table);
    },
    disconnect() {
      clearInterval(timer);
      timer = undefined;
      followed.clear();
    },
  };
  Object.assign(globalThis, { dga });
}
