import type { Writable } from 'node:stream';
import { encodingFor, createCompressor } from './compression.ts';
import type { Exchange } from './router.ts';

/** In bytes. A client with more unread data is disconnected. */
const MAX_UNREAD_BYTES = 32_000_000;

/** Connection for server-sent events. */
export class EventStream {
  /** Simulates a network failure without an error: the connection stays open, but nothing is sent. */
  isStalled = false;
  private readonly response: Exchange['response'];
  private readonly body: Writable;

  constructor({ header, response }: Exchange, onClose: () => void) {
    this.response = response;
    const encoding = encodingFor(header('accept-encoding'));
    response.on('close', onClose);
    response.writeHead(200, {
      'Content-Type': 'text/event-stream; charset=utf-8',
      'Cache-Control': 'no-store',
      'X-Accel-Buffering': 'no',
      ...(encoding && { 'Content-Encoding': encoding }),
    });
    response.flushHeaders();
    this.body = encoding ? createCompressor(encoding) : response;
    if (this.body !== response) this.body.pipe(response);
  }

  /** Sends an event. `data` must be a single line. Without a name it is a plain "message" event. */
  send(data: string, event?: string): void {
    if (this.isStalled || this.response.destroyed) return;
    const name = event ? `event: ${event}\n` : '';
    this.body.write(`${name}data: ${data}\n\n`);
    if (this.body.writableLength > MAX_UNREAD_BYTES) this.drop();
  }

  end(): void {
    this.body.end();
  }

  /** Closes the connection like a network failure. */
  drop(): void {
    this.response.destroy();
  }
}
