import type { IStompSocket } from '@stomp/stompjs';

const CLOSED = 3;

/**
 * A SockJS connection that supports only the "websocket" transport, in which every text is sent in a JSON list.
 * It counts as closed as soon as `close` is called, even if a dead network delays the closing of the actual
 * socket.
 */
export class SockJsSocket implements IStompSocket {
  readonly url: string;
  binaryType = 'arraybuffer';
  onopen: IStompSocket['onopen'] = null;
  onmessage: IStompSocket['onmessage'] = null;
  onerror: IStompSocket['onerror'] = null;
  onclose: IStompSocket['onclose'] = null;

  private readonly socket: WebSocket;
  private opened = false;
  private closed = false;

  /** `endpoint` is an http or https address. */
  constructor(endpoint: string) {
    const server = String(Math.floor(Math.random() * 1000)).padStart(3, '0');
    const session = Math.random().toString(36).slice(2, 10);
    this.url = `${endpoint.replace(/^http/, 'ws')}/${server}/${session}/websocket`;
    this.socket = new WebSocket(this.url);
    this.socket.onmessage = ({ data }) => this.receive(String(data));
    this.socket.onerror = (event) => this.onerror?.(event);
    this.socket.onclose = (event) => this.end(event);
  }

  get readyState(): number {
    if (this.closed) return CLOSED;
    return this.opened ? this.socket.readyState : 0;
  }

  send(text: string): void {
    this.socket.send(JSON.stringify([text]));
  }

  close(): void {
    this.socket.close();
    this.end();
  }

  private receive(frame: string): void {
    if (this.closed) return;
    const kind = frame[0];
    if (kind === 'o') {
      this.opened = true;
      this.onopen?.();
    } else if (kind === 'a') {
      this.deliver(frame.slice(1));
    } else if (kind === 'c') {
      this.close();
    }
  }

  /**
   * If a list can't be parsed, its messages are lost. The connection is then closed, because the application
   * reloads what it has missed after the next connect.
   */
  private deliver(list: string): void {
    let texts: string[];
    try {
      texts = JSON.parse(list);
    } catch {
      this.close();
      return;
    }
    for (const data of texts) {
      if (!this.closed) this.onmessage?.({ data });
    }
  }

  private end(event?: CloseEvent): void {
    if (this.closed) return;
    this.closed = true;
    this.onclose?.(event);
  }
}
