import { Client } from '@stomp/stompjs';
import { Observable } from 'rxjs';
import type { PushFrame } from './push-frame';
import { SockJsSocket } from './sockjs-socket';

export type StompHeaders = Record<string, string>;

export interface StompOptions {
  readonly endpoint: string;
  readonly headers: StompHeaders;
  /** Milliseconds between heart-beats; 0 for none. */
  readonly outgoingHeartbeat: number;
  readonly incomingHeartbeat: number;
  /** Gets the frames of every subscription: one queue feeds them all. */
  readonly onMessage: (frame: PushFrame) => void;
}

export interface StompChannel {
  subscribe(destination: string, headers: StompHeaders): void;
  unsubscribe(id: string): void;
}

/**
 * A connection that lives as long as it is subscribed: it emits when the broker has accepted it and
 * fails with the first report of a failure. Once it has ended, nothing of it is heard any more.
 */
export function stompChannel(options: StompOptions): Observable<StompChannel> {
  return new Observable((subscriber) => {
    const onMessage = (frame: PushFrame) => {
      if (!subscriber.closed) options.onMessage(frame);
    };
    const socket = new SockJsSocket(options.endpoint);
    const client = new Client({
      webSocketFactory: () => socket,
      connectHeaders: options.headers,
      heartbeatOutgoing: options.outgoingHeartbeat,
      heartbeatIncoming: options.incomingHeartbeat,
      reconnectDelay: 0,
      onConnect: () =>
        subscriber.next({
          subscribe: (destination, headers) => void client.subscribe(destination, onMessage, headers),
          unsubscribe: (id) => client.unsubscribe(id),
        }),
      onUnhandledMessage: onMessage,
      // Nonsense between two frames swallows the next one.
      onUnhandledFrame: () => subscriber.error(new Error('The broker sends a broken frame')),
      onStompError: () => subscriber.error(new Error('The broker reports an error')),
      onWebSocketClose: () => subscriber.error(new Error('The connection is closed')),
    });
    client.activate();
    return () => {
      void client.deactivate();
      socket.close();
    };
  });
}
