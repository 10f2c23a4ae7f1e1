import type { Exchange } from './router.ts';

/** A client that takes so little of what it is sent is as good as gone. */
const MOST_UNREAD = 32_000_000;

/** A connection on which the platform speaks and the client listens: server-sent events. */
export class EventStream {
  /** Open, but nothing more is said on it: so looks a network that has died without a word. */
  isStalled = false;
  private readonly response: Exchange['response'];

  constructor({ response }: Exchange, onClose: () => void) {
    this.response = response;
    response.on('close', onClose);
    response.writeHead(200, {
      'Content-Type': 'text/event-stream; charset=utf-8',
      'Cache-Control': 'no-store',
      'X-Accel-Buffering': 'no',
    });
    response.flushHeaders();
  }

  /** Data of one line: JSON, or a word or two. Without a name the event is a plain message. */
  send(data: string, event?: string): void {
    if (this.isStalled || this.response.destroyed) return;
    this.response.write(`${event ? `event: ${event}\n` : ''}data: ${data}\n\n`);
    if (this.response.writableLength > MOST_UNREAD) this.drop();
  }

  end(): void {
    this.response.end();
  }

  /** Ends as a broken network does. */
  drop(): void {
    this.response.destroy();
  }
}
