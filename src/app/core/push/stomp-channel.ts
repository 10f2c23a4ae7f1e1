import { Client } from '@stomp/stompjs';
import { Observable } from 'rxjs';
import type { PushFrame } from './push-frame';
import { SockJsSocket } from './sockjs-socket';

export type StompHeaders = Record<string, string>;

export interface StompOptions {
  readonly endpoint: string;
  readonly headers: StompHeaders;
  /** Milliseconds between heartbeats; 0 for none. */
  readonly outgoingHeartbeat: number;
  readonly incomingHeartbeat: number;
  /** Receives the messages of all subscriptions, as they share one queue. */
  readonly onMessage: (frame: PushFrame) => void;
}

export interface StompChannel {
  subscribe(destination: string, headers: StompHeaders): void;
  unsubscribe(id: string): void;
}

/**
 * Opens a connection on subscription and closes it on unsubscription. Emits when the broker has accepted the
 * connection, and fails on the first error. After that, no message is passed on any more.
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
      // Invalid data between two frames makes the parser lose the next frame.
      onUnhandledFrame: () => subscriber.error(new Error('The broker sent an invalid frame')),
      onStompError: () => subscriber.error(new Error('The broker reported an error')),
      onWebSocketClose: () => subscriber.error(new Error('The connection was closed')),
    });
    client.activate();
    return () => {
      void client.deactivate();
      socket.close();
    };
  });
}
