import type { Writable } from 'node:stream';
import { encodingFor, packer } from './packing.ts';
import type { Exchange } from './router.ts';

/** A client that takes so little of what it is sent is as good as gone. */
const MOST_UNREAD = 32_000_000;

/** A connection on which the platform speaks and the client listens: server-sent events. */
export class EventStream {
  /** Open, but nothing more is said on it: so looks a network that has died without a word. */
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
    this.body = encoding ? packer(encoding) : response;
    if (this.body !== response) this.body.pipe(response);
  }

  /** Data of one line: JSON, or a word or two. Without a name the event is a plain message. */
  send(data: string, event?: string): void {
    if (this.isStalled || this.response.destroyed) return;
    this.body.write(`${event ? `event: ${event}\n` : ''}data: ${data}\n\n`);
    if (this.body.writableLength > MOST_UNREAD) this.drop();
  }

  end(): void {
    this.body.end();
  }

  /** Ends as a broken network does. */
  drop(): void {
    this.response.destroy();
  }
}
