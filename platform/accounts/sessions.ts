import { randomUUID } from 'node:crypto';
import type { Exchange } from '../http/router.ts';
import type { Gate } from '../http/server.ts';
import { type Account, type Accounts, refusalOf } from './accounts.ts';

const HALF_AN_HOUR = 30 * 60 * 1000;

export interface Session {
  readonly token: string;
  readonly rtkn: string;
  readonly utkn: string;
  readonly username: string;
  /** A remembered session can be opened again with its `rtkn` alone, once. */
  readonly remembered: boolean;
  lastUse: number;
}

/** The logged-in sessions: issued by a login, renewed and dropped through the headers of any answer. */
export class Sessions {
  /** How long a session lasts after its last request, in milliseconds. */
  length = HALF_AN_HOUR;

  private readonly accounts: Accounts;
  private readonly sessions = new Map<string, Session>();
  private readonly remembered = new Map<string, string>();
  private readonly handedOver = new Map<string, string>();
  private readonly renewals = new Set<string>();

  constructor(accounts: Accounts) {
    this.accounts = accounts;
  }

  open({ username }: Account, remembered: boolean): Session {
    const [token, rtkn, utkn] = [randomUUID(), randomUUID(), randomUUID()];
    const session = { token, rtkn, utkn, username, remembered, lastUse: Date.now() };
    this.sessions.set(token, session);
    if (remembered) this.remembered.set(rtkn, username);
    return session;
  }

  close(token: string | undefined): void {
    const session = this.sessions.get(token ?? '');
    if (!session) return;
    this.sessions.delete(session.token);
    this.remembered.delete(session.rtkn);
  }

  /** None of them can be opened again. */
  closeAll({ username }: Account): void {
    const open = [...this.sessions.values()].filter((session) => session.username === username);
    open.forEach(({ token }) => this.close(token));
    for (const [rtkn, name] of this.remembered) if (name === username) this.remembered.delete(rtkn);
  }

  isExpired(token: string): boolean {
    const session = this.sessions.get(token);
    return !session || Date.now() - session.lastUse > this.length;
  }

  accountOf(exchange: Exchange): Account | null {
    return this.accountOfToken(exchange.header('x-auth-token'));
  }

  accountOfToken(token: string | undefined): Account | null {
    const session = this.find(token);
    return (session && this.accounts.byUsername(session.username)) ?? null;
  }

  /** A token by which a partner or another site of the operator brings its player along; good for one use. */
  handOver(username: string): string {
    const token = randomUUID();
    this.handedOver.set(token, username);
    return token;
  }

  /** Nobody comes in by it whom a login would refuse. */
  redeem(token: string | undefined): Account | null {
    const account = this.accounts.byUsername(this.handedOver.get(token ?? '') ?? '');
    this.handedOver.delete(token ?? '');
    return account && !refusalOf(account) ? account : null;
  }

  /** Ends the user's sessions as time would; a remembered one can be opened again. */
  expire(username: string): number {
    const ended = [...this.sessions.values()].filter((session) => session.username === username);
    ended.forEach((session) => this.sessions.delete(session.token));
    return ended.length;
  }

  /** The user's next answer brings new tokens. */
  renew(username: string): void {
    this.renewals.add(username);
  }

  reset(): void {
    this.length = HALF_AN_HOUR;
    this.sessions.clear();
    this.remembered.clear();
    this.handedOver.clear();
    this.renewals.clear();
  }

  /** Says in the headers of every answer below `context` what has become of the request's session. */
  gate(context: string): Gate {
    return (exchange) => {
      const { path, header, request, response } = exchange;
      if (!path.startsWith(context)) return undefined;
      const held = this.find(header('x-auth-token'));
      const issued = this.issue(exchange, held);
      if (issued) {
        this.close(held?.token);
        request.headers['x-auth-token'] = issued.token;
        response.setHeader('auth-token', issued.token);
        response.setHeader('rtkn', issued.rtkn);
        response.setHeader('utkn', issued.utkn);
      }
      const session = issued ?? held;
      response.setHeader('auth', String(!!session));
      if (!session) return undefined;
      response.setHeader('auth-expiration-date', String(this.length));
      // Asking whether the session has expired must not keep it alive.
      if (!path.endsWith('/checkIfSessionExpired.json')) session.lastUse = Date.now();
      return undefined;
    };
  }

  private find(token: string | undefined): Session | undefined {
    return this.isExpired(token ?? '') ? undefined : this.sessions.get(token!);
  }

  /** A new session for this request: of an external token, by renewal, or a remembered one come back. */
  private issue({ path, header, response }: Exchange, held: Session | undefined): Session | undefined {
    const external = this.redeem(header('extkn'));
    if (external) {
      response.setHeader('extknLogin', 'true');
      return this.open(external, false);
    }
    if (held && this.renewals.delete(held.username)) {
      return this.open(this.accounts.byUsername(held.username)!, held.remembered);
    }
    const rtkn = header('rtkn') ?? '';
    const username = this.remembered.get(rtkn);
    // A client that has lost its session asks for the user record without a token.
    if (!username || header('x-auth-token') || !path.endsWith('/iUserInfo.json')) return undefined;
    this.remembered.delete(rtkn);
    return this.open(this.accounts.byUsername(username)!, true);
  }
}
