import { Service } from '@angular/core';

/** Delay in milliseconds before a stream that the server has closed is opened again. */
export const RECONNECT_DELAY = 2000;
/** A stream without events for this many milliseconds is considered lost, whatever its `readyState`. */
export const SILENCE_TIMEOUT = 10000;

/** The part of an event that the readers of a stream use. */
export type StreamEvent = Pick<MessageEvent<string>, 'data'>;

/** Opens server-sent event streams. This is the only place that uses the browser's `EventSource`. */
@Service()
export class EventStreams {
  isSupported(): boolean {
    return 'EventSource' in window;
  }

  open(address: string): EventSource {
    return new EventSource(address);
  }

  /** Use it for a lot of data at once, which `EventSource` would process in one long task. */
  openOnce(address: string): OneTimeStream {
    return new OneTimeStream(address);
  }
}

/** Emits events without a name as they arrive. Unlike `EventSource`, it never reconnects. */
export class OneTimeStream {
  onmessage?: (event: StreamEvent) => void;
  /** Called when the stream has ended or failed, but not after `close()`. */
  onerror?: () => void;
  private readonly abortController = new AbortController();

  constructor(address: string) {
    const end = () => !this.abortController.signal.aborted && this.onerror?.();
    this.read(address).then(end, end);
  }

  close(): void {
    this.abortController.abort();
  }

  private async read(address: string): Promise<void> {
    const { signal } = this.abortController;
    const headers = { Accept: 'text/event-stream' };
    const { ok, body } = await fetch(address, { cache: 'no-store', headers, signal });
    if (!ok || !body) return;
    const reader = body.pipeThrough(new TextDecoderStream()).getReader();
    let buffer = '';
    for (let part = await reader.read(); !part.done; part = await reader.read()) {
      buffer += part.value;
      // An event may have megabytes. Search for its end only when a line has ended.
      if (!/[\r\n]/.test(part.value)) continue;
      const events = buffer.split(/\r\n\r\n|\n\n|\r\r/);
      buffer = events.pop()!;
      for (const event of events) this.emitEvent(event.split(/\r\n|\n|\r/));
    }
  }

  private emitEvent(lines: readonly string[]): void {
    if (lines.some((line) => line.startsWith('event:'))) return;
    const data = lines.filter((line) => line.startsWith('data:')).map((line) => line.replace(/^data: ?/, ''));
    if (data.length) this.onmessage?.({ data: data.join('\n') });
  }
}

/** `EventSource` reconnects by itself, except in this state: the server has refused the connection for good. */
export function isClosed(stream: EventSource): boolean {
  return stream.readyState === 2;
}

/**
 * Returns the object that an event carries, or `undefined` if it can't be parsed. Such an event doesn't count as
 * a sign that the stream is alive.
 */
export function parseEvent<T>(event: StreamEvent): T | undefined {
  try {
    const record: unknown = JSON.parse(event.data);
    return typeof record === 'object' && record ? (record as T) : undefined;
  } catch {
    return undefined;
  }
}
