/**
 * Runs in the page as the script that knows a device again: its session is what it was told, as its own
 * server writes it down. Its text is sent as it stands here, so it may use nothing from around it.
 */
export function fingerprintScript(): void {
  const page = globalThis as unknown as {
    seon: unknown;
    document: { currentScript: { src: string } };
  };
  const sessions = new URL('sessions', page.document.currentScript.src);
  let told: object | null = null;
  page.seon = {
    config(options: { onSuccess?(message: string): void }) {
      told = options;
      options.onSuccess?.('The device can be read');
    },
    async getBase64Session() {
      if (!told) throw new Error('The script has no configuration');
      return (await fetch(sessions, { method: 'POST', body: JSON.stringify(told) })).text();
    },
  };
}
