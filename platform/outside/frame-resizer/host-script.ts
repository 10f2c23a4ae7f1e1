interface Options {
  readonly allowedOrigins: readonly string[];
  readonly heightMethod: string;
  onMessage(event: { readonly message: unknown }): void;
}

/** Runs in the client's page: makes frames as high as their content, and hands on what they say. Uses nothing from around it. */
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
    // Nothing that only the right page may know.
    const begin = () =>
      frame.contentWindow?.postMessage({ resizer: 'begin', heightMethod: options.heightMethod }, '*');
    frames.set(frame, options);
    frame.addEventListener('load', begin);
    begin();
  };
  Object.assign(globalThis, { resizeFrame });
}
