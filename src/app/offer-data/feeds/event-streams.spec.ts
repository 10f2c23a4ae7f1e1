/*
 * Tests how a one-time stream turns the bytes of a stubbed `fetch` response into messages, and
 * when it reports its end or a failure.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { EventStreams } from './event-streams';

describe('OneTimeStream', () => {
  afterEach(() => vi.unstubAllGlobals());

  /** Responds with a stream of these chunks, and returns the events that its reader receives until it ends. */
  async function readEvents(...chunks: (string | Uint8Array)[]): Promise<string[]> {
    const body = new ReadableStream({
      start(controller) {
        for (const chunk of chunks) {
          controller.enqueue(typeof chunk === 'string' ? new TextEncoder().encode(chunk) : chunk);
        }
        controller.close();
      },
    });
    vi.stubGlobal('fetch', async () => new Response(body));
    const events: string[] = [];
    const stream = new EventStreams().openOnce('/live/events/sr');
    stream.onmessage = ({ data }) => events.push(data);
    // `onerror` also fires when the response ends normally, so it marks the point where all events
    // have arrived.
    await new Promise<void>((resolve) => (stream.onerror = resolve));
    return events;
  }

  it('emits each event once it is complete, wherever the chunks are split', async () => {
    // The letter takes two bytes in UTF-8, so splitting them checks that decoding carries over
    // from one chunk to the next.
    const [č1, č2] = new TextEncoder().encode('č');
    expect(
      await readEvents('data: {"a"', ':1}\n', '\ndata:', Uint8Array.of(č1!), Uint8Array.of(č2!), '\n\n'),
    ).toEqual(['{"a":1}', 'č']);
    // A line break is split between chunks too, several data lines are joined by a newline, and an
    // event without its final blank line is dropped.
    expect(await readEvents('data: 1\r\n\r', '\ndata: 2\r\ndata: 3\r\n\r\ndata: cut off')).toEqual([
      '1',
      '2\n3',
    ]);
  });

  it('ignores comments and named events', async () => {
    expect(await readEvents(': hello\n\n', 'event: PING\ndata: 1\n\n', 'id: 7\ndata: END 7\n\n')).toEqual([
      'END 7',
    ]);
  });

  it('calls onerror if the server refuses the request, but not after close()', async () => {
    vi.stubGlobal('fetch', async () => new Response('data: 1\n\n', { status: 503 }));
    const [refused, closed] = [new EventStreams().openOnce('/a'), new EventStreams().openOnce('/b')];
    const handlers = { message: vi.fn(), end: vi.fn() };
    refused.onmessage = handlers.message;
    closed.onerror = handlers.end;
    closed.close();
    await new Promise<void>((resolve) => (refused.onerror = resolve));
    // Gives the closed stream's request time to finish, so a wrong call of its handler would be
    // noticed.
    await new Promise((resolve) => setTimeout(resolve));
    expect(handlers.message).not.toHaveBeenCalled();
    expect(handlers.end).not.toHaveBeenCalled();
  });
});
