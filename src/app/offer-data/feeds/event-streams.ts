import { Service } from '@angular/core';

/** How long a stream that was closed on us is left alone before it is opened again. */
export const REOPEN_DELAY = 2000;
/** A stream that says nothing for so long is taken for lost, whatever its state is. */
export const SILENCE = 10000;

/** Opens server-sent events; the one place where the browser's client is used. */
@Service()
export class EventStreams {
  isSupported(): boolean {
    return 'EventSource' in window;
  }

  open(address: string): EventSource {
    return new EventSource(address);
  }
}

/** The client reconnects by itself unless the server has refused it for good. */
export function isClosed(stream: EventSource): boolean {
  return stream.readyState === 2;
}

/** The record an event carries, or undefined when it is broken: then it is no sign of life either. */
export function parseEvent<T>(event: MessageEvent<string>): T | undefined {
  try {
    const record: unknown = JSON.parse(event.data);
    return typeof record === 'object' && record ? (record as T) : undefined;
  } catch {
    return undefined;
  }
}
