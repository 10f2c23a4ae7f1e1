interface Options {
  readonly token?: string;
  readonly brandToken: string;
  readonly baseUrl: string;
  readonly language: string;
  readonly currency: string;
  readonly contentElement: string;
  eventHandler(event: unknown): void;
}

/**
 * Runs in the client's page: creates the esports iframe and passes its messages on. Sent to the browser as
 * source text, so it must not use anything outside of this function.
 */
export function esportsScript(): void {
  const oddin = {
    buildBifrost({ baseUrl, contentElement, eventHandler, ...visitor }: Options): void {
      const frame = document.createElement('iframe');
      // The page in the iframe reads these values from its name. A URL would expose the player's session.
      frame.name = JSON.stringify(visitor);
      frame.src = baseUrl;
      frame.title = 'Esports';
      frame.style.cssText = 'display:block;width:100%;height:100%;border:0';
      const listen = ({ source, data }: MessageEvent) => {
        if (!frame.isConnected) removeEventListener('message', listen);
        else if (source === frame.contentWindow) eventHandler(data);
      };
      document.querySelector(contentElement)!.replaceChildren(frame);
      addEventListener('message', listen);
    },
  };
  Object.assign(globalThis, { oddin });
}
