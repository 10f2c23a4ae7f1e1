/**
 * Runs in the page as the script that recognises devices. Instead of a real fingerprint, it returns its own
 * configuration, encoded by its server. Sent to the browser as source text, so it must not use anything outside
 * of this function.
 */
export function fingerprintScript(): void {
  const sessions = new URL('sessions', (document.currentScript as HTMLScriptElement).src);
  let configuration: object | null = null;
  const seon = {
    config(options: { onSuccess?(message: string): void }) {
      configuration = options;
      options.onSuccess?.('The device can be read');
    },
    async getBase64Session() {
      if (!configuration) throw new Error('The script has no configuration');
      return (await fetch(sessions, { method: 'POST', body: JSON.stringify(configuration) })).text();
    },
  };
  Object.assign(window, { seon });
}
