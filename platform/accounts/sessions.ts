import { randomUUID } from 'node:crypto';
import type { Exchange } from '../http/router.ts';
import type { Gate } from '../http/server.ts';
import type { Account, Accounts } from './accounts.ts';

/** How long a session lasts after its last request. */
const SESSION_LENGTH = 30 * 60 * 1000;

export interface Session {
  readonly token: string;
  readonly rtkn: string;
  readonly utkn: string;
  readonly username: string;
  /** A remembered session can be opened again with its `rtkn` alone. */
  readonly remembered: boolean;
  lastUse: number;
}

/** The logged-in sessions: issued by a login, renewed and dropped through the headers of any answer. */
export class Sessions {
  private readonly accounts: Accounts;
  private readonly sessions = new Map<string, Session>();
  private readonly remembered = new Map<string, string>();
  private readonly renewals = new Set<string>();

  constructor(accounts: Accounts) {
    this.accounts = accounts;
  }

  open(account: Account, remembered: boolean): Session {
    const [token, rtkn, utkn] = [randomUUID(), randomUUID(), randomUUID()];
    const session = { token, rtkn, utkn, username: account.username, remembered, lastUse: Date.now() };
    this.sessions.set(token, session);
    if (remembered) this.remembered.set(rtkn, account.username);
    return session;
  }

  close(token: string | undefined): void {
    const session = this.sessions.get(token ?? '');
    if (!session) return;
    this.sessions.delete(session.token);
    this.remembered.delete(session.rtkn);
  }

  isExpired(token: string): boolean {
    const session = this.sessions.get(token);
    return !session || Date.now() - session.lastUse > SESSION_LENGTH;
  }

  accountOf(exchange: Exchange): Account | null {
    return this.accountOfToken(exchange.header('x-auth-token'));
  }

  accountOfToken(token: string | undefined): Account | null {
    const session = this.isExpired(token ?? '') ? undefined : this.sessions.get(token!);
    return (session && this.accounts.byUsername(session.username)) ?? null;
  }

  /** Ends the user's sessions as time would; a remembered one can be opened again. */
  expire(username: string): number {
    const ended = [...this.sessions.values()].filter((session) => session.username === username);
    ended.forEach((session) => this.sessions.delete(session.token));
    return ended.length;
  }

  /** The user's next answer brings new tokens. */
  renew(username: string): boolean {
    this.renewals.add(username);
    return true;
  }

  reset(): void {
    this.sessions.clear();
    this.remembered.clear();
    this.renewals.clear();
  }

  /** Says in the headers of every answer below `context` what has become of the request's session. */
  gate(context: string): Gate {
    return (exchange) => {
      const { path, header, response } = exchange;
      if (!path.startsWith(context)) return undefined;
      const token = header('x-auth-token');
      let session = this.sessions.get(token ?? '');
      if (session && this.isExpired(session.token)) {
        this.sessions.delete(session.token);
        session = undefined;
      }

      const rememberedUser = this.remembered.get(header('rtkn') ?? '');
      const renewing = session && this.renewals.delete(session.username);
      if (renewing || (!session && !token && rememberedUser && path.endsWith('/iUserInfo.json'))) {
        const account = this.accounts.byUsername(session?.username ?? rememberedUser!)!;
        this.remembered.delete(header('rtkn')!);
        if (session) this.sessions.delete(session.token);
        session = this.open(account, session?.remembered ?? true);
        exchange.request.headers['x-auth-token'] = session.token;
        response.setHeader('auth-token', session.token);
        response.setHeader('rtkn', session.rtkn);
        response.setHeader('utkn', session.utkn);
      }
      response.setHeader('auth', String(!!session));
      if (session) {
        session.lastUse = Date.now();
        response.setHeader('auth-expiration-date', String(SESSION_LENGTH));
      }
      return undefined;
    };
  }
}
