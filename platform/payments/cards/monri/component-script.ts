type Handler = (event: Readonly<Record<string, unknown>>) => void;

interface FrameMessage {
  readonly error?: { readonly message: string };
  readonly result?: unknown;
  readonly field?: string;
  readonly valid?: boolean;
  readonly height?: number;
}

/**
 * Adds the iframe with the card fields to the client's page. Its source is copied there, so it can't use
 * anything outside of itself.
 */
export function componentScript(): void {
  const base = new URL('fields/', (document.currentScript as HTMLScriptElement).src);

  class Card {
    readonly frame = document.createElement('iframe');
    private readonly changes: Handler[] = [];
    private readonly listeners = new Map<string, Handler>();
    private resolvePayment: ((message: FrameMessage) => void) | undefined;

    constructor(secret: string, options: object) {
      const query = new URLSearchParams({ options: JSON.stringify(options) });
      this.frame.src = `${new URL(encodeURIComponent(secret), base)}?${query}`;
      this.frame.title = 'Card';
      this.frame.style.cssText = 'display: block; width: 100%; height: 130px; border: 0';
      addEventListener('message', ({ source, origin, data }: MessageEvent<FrameMessage>) => {
        if (source !== this.frame.contentWindow || origin !== base.origin) return;
        if (data.height) this.frame.style.height = `${data.height}px`;
        else if (data.field) this.listeners.get(data.field)?.({ valid: data.valid });
        else if (this.resolvePayment) this.resolvePayment(data);
        else this.changes.forEach((change) => change({ error: data.error }));
      });
    }

    mount(id: string): void {
      document.getElementById(id)!.replaceChildren(this.frame);
    }

    onChange(handler: Handler): void {
      this.changes.push(handler);
    }

    addChangeListener(field: string, handler: Handler): void {
      this.listeners.set(field, handler);
    }

    confirm(parameters: object): Promise<FrameMessage> {
      return new Promise((resolve) => {
        this.resolvePayment = (message) => {
          this.resolvePayment = undefined;
          resolve(message);
        };
        this.frame.contentWindow!.postMessage({ parameters }, base.origin);
      });
    }
  }

  class Gateway {
    private readonly options: object;

    constructor(token: string, options: object) {
      if (!token) throw new Error('The merchant is unknown');
      this.options = options;
    }

    components({ clientSecret }: { readonly clientSecret: string }) {
      return {
        create: (_kind: 'card', look: object) => new Card(clientSecret, { ...this.options, ...look }),
      };
    }

    confirmPayment(card: Card, parameters: object): Promise<FrameMessage> {
      return card.confirm(parameters);
    }
  }
  Object.assign(window, { Monri: Gateway });
}
