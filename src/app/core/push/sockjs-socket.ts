import type { IStompSocket } from '@stomp/stompjs';

const CLOSED = 3;

/**
 * A SockJS connection with its "websocket" transport alone: every text travels in a JSON list.
 * It counts as closed from the call of `close`, however long a dead network keeps the socket beneath.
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

  /** The endpoint is an address of http or https. */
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

  /** What a broken list held is lost, so the connection ends: whoever opens the next one catches up. */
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
