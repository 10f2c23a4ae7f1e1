/**
 * Runs in the page: the script of the feed, with the global object `dga` for the client. Sent to the browser as
 * source text, so it must not use anything outside of this function.
 */
export function tableFeed(): void {
  const base = new URL('.', (document.currentScript as HTMLScriptElement).src);
  const followed = new Set<string>();
  let timer: ReturnType<typeof setInterval> | undefined;
  const loadMessage = async (file: string, toMessage: (response: unknown) => unknown) => {
    const response = await fetch(new URL(file, base)).catch(() => null);
    if (response?.ok && timer !== undefined) dga.onMessage?.(toMessage(await response.json()));
  };
  const loadTable = (table: string) => loadMessage(`${encodeURIComponent(table)}.json`, (answer) => answer);
  const dga = {
    onConnect: undefined as (() => void) | undefined,
    onMessage: undefined as ((message: unknown) => void) | undefined,
    connect() {
      timer = setInterval(() => followed.forEach((table) => void loadTable(table)), 5000);
      setTimeout(() => dga.onConnect?.());
    },
    available: () => loadMessage('tables.json', (tableKey) => ({ tableKey })),
    subscribe(_casino: string, table: string) {
      followed.add(table);
      void loadTable(table);
    },
    disconnect() {
      clearInterval(timer);
      timer = undefined;
      followed.clear();
    },
  };
  Object.assign(globalThis, { dga });
}
