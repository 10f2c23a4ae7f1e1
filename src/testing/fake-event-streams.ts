/** Fake `EventSource` through which a test sends messages. */
export class FakeStream extends EventTarget {
  readyState = 1;
  onmessage: ((event: MessageEvent) => void) | null = null;
  onerror: (() => void) | null = null;
  onopen: (() => void) | null = null;
  readonly address: string;

  constructor(address: string) {
    super();
    this.address = address;
  }

  close(): void {
    this.readyState = 2;
  }

  sendMessage(data: unknown, name?: string): void {
    const event = new MessageEvent(name ?? 'message', {
      data: typeof data === 'string' ? data : JSON.stringify(data),
    });
    if (name) this.dispatchEvent(event);
    else this.onmessage?.(event);
  }

  failConnection(): void {
    this.readyState = 2;
    this.onerror?.();
  }
}

/** Replaces the service that opens event streams, and records every stream. */
export class FakeEventStreams {
  readonly opened: FakeStream[] = [];

  isSupported(): boolean {
    return true;
  }

  open(address: string): FakeStream {
    const stream = new FakeStream(address);
    this.opened.push(stream);
    return stream;
  }

  openOnce(address: string): FakeStream {
    return this.open(address);
  }
}
