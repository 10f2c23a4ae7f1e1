/**
 * Runs in the page: reports every few seconds which matches have flash bets. Sent to the browser as source text,
 * so it must not use anything outside of this function.
 */
export function flashBanner(): void {
  const events = new URL('events.json', (document.currentScript as HTMLScriptElement).src);
  const pause = 5000;

  class Banner extends HTMLElement {
    private timer = 0;

    connectedCallback(): void {
      this.hidden = true;
      void this.report();
    }

    disconnectedCallback(): void {
      clearTimeout(this.timer);
    }

    private async report(): Promise<void> {
      const response = await fetch(events).catch(() => null);
      if (!this.isConnected) return;
      if (response?.ok) {
        const { pregame, live } = await response.json();
        this.dispatchEvent(new CustomEvent('pregameEvents', { detail: pregame }));
        this.dispatchEvent(new CustomEvent('liveEvents', { detail: live }));
      }
      this.timer = window.setTimeout(() => void this.report(), pause);
    }
  }
  customElements.define('kero-banner', Banner);
}
