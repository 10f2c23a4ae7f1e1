import { Service, inject } from '@angular/core';
import { BehaviorSubject, type Observable } from 'rxjs';
import { addScript, pageGlobals, callSafely } from '../../third-party/page-elements';
import { AppSettings } from '../../core/settings/app-settings';
import type { BalanceRecord } from '../../core/user/balance-record';
import { BalanceService } from '../../core/user/balance-service';

/** Function of the external script. It fits an iframe to its content and receives the messages from it. */
type ResizeFrame = (
  options: {
    readonly allowedOrigins: readonly string[];
    readonly heightMethod: 'lowestElement';
    readonly onMessage: (event: { readonly message?: unknown }) => void;
  },
  frame: HTMLIFrameElement,
) => void;

type GameMessage =
  | { readonly type: 'balanceChanged'; readonly content: { readonly balance: number } }
  | { readonly type: 'ticketRebet'; readonly content: { readonly ticket: { readonly id: unknown } } };

interface BoundGame {
  readonly frame: HTMLIFrameElement;
  readonly origin: string;
}

/** How long a game needs after loading until it accepts its first balance, in ms. */
const FIRST_BALANCE_DELAY = 50;

/**
 * Fits the iframe of a virtual game to its content, and sends the game the user's balance and the ticket to
 * repeat.
 */
@Service()
export class VirtualIframeResizerService {
  private readonly address = inject(AppSettings).properties?.['luckySixIFrameResizerUrl'] as
    string | undefined;
  private readonly ready = new BehaviorSubject(false);
  private readonly balance = inject(BalanceService).getInternetBalanceSubject();
  private game: BoundGame | null = null;
  private firstBalance?: ReturnType<typeof setTimeout>;

  constructor() {
    this.balance.subscribe((record) => this.sendBalance(record, false));
  }

  initLuckyIFrameResizer(): void {
    if (!this.address || this.ready.value) return;
    addScript(this.address, { position: 'head start', onLoad: () => this.ready.next(true) });
  }

  isReady(): Observable<boolean> {
    return this.ready.asObservable();
  }

  iFrameResizer(address: string, frame: HTMLIFrameElement): void {
    const { origin } = new URL(address, location.href);
    this.setupVudoPostMessageSystem(origin, frame);
    const { game } = this;
    const options: Parameters<ResizeFrame>[0] = {
      allowedOrigins: [origin],
      heightMethod: 'lowestElement',
      onMessage: (event) => {
        // The script may still deliver messages from a game that was closed.
        if (game === this.game) this.handleMessageCallback(event);
      },
    };
    callSafely('The frame resizer', () => (pageGlobals()['resizeFrame'] as ResizeFrame)(options, frame));
  }

  setupVudoPostMessageSystem(origin: string, frame: HTMLIFrameElement): void {
    this.clearLuckyIFrameResizer();
    this.game = { frame, origin };
  }

  /**
   * Disconnects an iframe. A closing page passes its own, because the next page may have connected another
   * already.
   */
  clearLuckyIFrameResizer(frame = this.game?.frame): void {
    if (frame !== this.game?.frame) return;
    clearTimeout(this.firstBalance);
    this.game = null;
  }

  handleMessageCallback({ message }: { readonly message?: unknown }): void {
    const type = (message as { readonly type?: unknown } | null | undefined)?.type;
    if (type === 'logoutSuccess') console.log('The virtual game has logged out the user');
    if (type !== 'contentLoaded') return;
    clearTimeout(this.firstBalance);
    this.firstBalance = setTimeout(() => this.sendBalance(this.balance.value, true), FIRST_BALANCE_DELAY);
    const id = (history.state as { readonly ns7externalCode?: unknown } | null)?.ns7externalCode;
    if (id != null) this.send({ type: 'ticketRebet', content: { ticket: { id } } });
  }

  sendBalance(record: BalanceRecord | null, isInitial: boolean): void {
    if (!record || !this.game) return;
    this.send({ type: 'balanceChanged', content: { balance: record.balance } });
    console.log(
      isInitial ? 'Sent the first balance to the virtual game' : 'Sent a new balance to the virtual game',
    );
  }

  private send(message: GameMessage): void {
    this.game?.frame.contentWindow?.postMessage(message, this.game.origin);
  }
}
