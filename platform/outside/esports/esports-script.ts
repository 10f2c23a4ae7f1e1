interface Options {
  readonly token?: string;
  readonly brandToken: string;
  readonly baseUrl: string;
  readonly language: string;
  readonly currency: string;
  readonly contentElement: string;
  eventHandler(event: unknown): void;
}

/** Runs in the client's page: builds the frame of esports and hands on what it tells. Uses nothing from around it. */
export function esportsScript(): void {
  const oddin = {
    buildBifrost({ baseUrl, contentElement, eventHandler, ...visitor }: Options): void {
      const frame = document.createElement('iframe');
      // Read by the page in the frame; an address would show the player's session to whoever sees it.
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
