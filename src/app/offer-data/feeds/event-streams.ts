import { Service } from '@angular/core';

/** How long a stream that was closed on us is left alone before it is opened again. */
export const REOPEN_DELAY = 2000;
/** A stream that says nothing for so long is taken for lost, whatever its state is. */
export const SILENCE = 10000;

/** What readers of a stream need of its events. */
export type StreamEvent = Pick<MessageEvent<string>, 'data'>;

/** Opens server-sent events; the one place where the browser's client is used. */
@Service()
export class EventStreams {
  isSupported(): boolean {
    return 'EventSource' in window;
  }

  open(address: string): EventSource {
    return new EventSource(address);
  }

  /** For much at once: of that the browser's own client makes one long task. */
  openOnce(address: string): OneTimeStream {
    return new OneTimeStream(address);
  }
}

/** Events without a name, read as they arrive. However the stream ends, it does not open again by itself. */
export class OneTimeStream {
  onmessage?: (event: StreamEvent) => void;
  /** It has ended, and nobody has closed it. */
  onerror?: () => void;
  private readonly leaving = new AbortController();

  constructor(address: string) {
    const end = () => !this.leaving.signal.aborted && this.onerror?.();
    this.read(address).then(end, end);
  }

  close(): void {
    this.leaving.abort();
  }

  private async read(address: string): Promise<void> {
    const { signal } = this.leaving;
    const headers = { Accept: 'text/event-stream' };
    const { ok, body } = await fetch(address, { cache: 'no-store', headers, signal });
    if (!ok || !body) return;
    const reader = body.pipeThrough(new TextDecoderStream()).getReader();
    let begun = '';
    for (let part = await reader.read(); !part.done; part = await reader.read()) {
      const events = (begun + part.value).split(/\r\n\r\n|\n\n|\r\r/);
      begun = events.pop()!;
      for (const event of events) this.tell(event.split(/\r\n|\n|\r/));
    }
  }

  private tell(lines: readonly string[]): void {
    if (lines.some((line) => line.startsWith('event:'))) return;
    const data = lines.filter((line) => line.startsWith('data:')).map((line) => line.replace(/^data: ?/, ''));
    if (data.length) this.onmessage?.({ data: data.join('\n') });
  }
}

/** The client reconnects by itself unless the server has refused it for good. */
export function isClosed(stream: EventSource): boolean {
  return stream.readyState === 2;
}

/** The record an event carries, or undefined when it is broken: then it is no sign of life either. */
export function parseEvent<T>(event: StreamEvent): T | undefined {
  try {
    const record: unknown = JSON.parse(event.data);
    return typeof record === 'object' && record ? (record as T) : undefined;
  } catch {
    return undefined;
  }
}
