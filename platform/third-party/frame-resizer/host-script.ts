interface Options {
  readonly allowedOrigins: readonly string[];
  readonly heightMethod: string;
  onMessage(event: { readonly message: unknown }): void;
}

/**
 * Runs in the client's page: resizes iframes to the height of their content, and passes their messages on. Sent
 * to the browser as source text, so it must not use anything outside of this function.
 */
export function hostScript(): void {
  const frames = new Map<HTMLIFrameElement, Options>();
  addEventListener('message', ({ data, origin, source }) => {
    for (const [frame, { allowedOrigins, onMessage }] of frames) {
      if (!frame.isConnected) frames.delete(frame);
      else if (source === frame.contentWindow && allowedOrigins.includes(origin)) {
        if (data?.resizer === 'height') frame.style.height = `${data.value}px`;
        if (data?.resizer === 'message') onMessage({ message: data.value });
      }
    }
  });
  const resizeFrame = (options: Options, frame: HTMLIFrameElement) => {
    // May be sent to any origin, because it contains nothing confidential.
    const begin = () =>
      frame.contentWindow?.postMessage({ resizer: 'begin', heightMethod: options.heightMethod }, '*');
    frames.set(frame, options);
    frame.addEventListener('load', begin);
    begin();
  };
  Object.assign(globalThis, { resizeFrame });
}
