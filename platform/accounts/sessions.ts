import { randomUUID } from 'node:crypto';
import type { Exchange } from '../http/router.ts';
import type { Middleware } from '../http/server.ts';
import { type Account, type Accounts, liftExpiredExclusion } from './accounts.ts';

const HALF_AN_HOUR = 30 * 60 * 1000;

export interface Session {
  readonly token: string;
  readonly rtkn: string;
  readonly utkn: string;
  readonly username: string;
  /** A remembered session can be reopened once, with its `rtkn` alone. */
  readonly remembered: boolean;
  lastUse: number;
}

/**
 * Sessions of logged-in users. They are opened by a login, and renewed or ended through the headers of any
 * response.
 */
export class Sessions {
  /** Lifetime of a session after its last request, in ms. */
  lifetime = HALF_AN_HOUR;

  private readonly accounts: Accounts;
  private readonly sessions = new Map<string, Session>();
  private readonly remembered = new Map<string, string>();
  private readonly oneTimeTokens = new Map<string, string>();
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

  /** Ends all sessions of a user, including those that could be reopened. */
  closeAll({ username }: Account): void {
    for (const { token } of this.sessionsOf(username)) this.close(token);
  }

  isExpired(token: string): boolean {
    const session = this.sessions.get(token);
    return !session || Date.now() - session.lastUse > this.lifetime;
  }

  accountOf(exchange: Exchange): Account | null {
    return this.accountOfToken(exchange.header('x-auth-token'));
  }

  accountOfToken(token: string | undefined): Account | null {
    const session = this.find(token);
    return (session && this.accounts.byUsername(session.username)) ?? null;
  }

  /** Returns a one-time token with which a partner, or another site of the operator, logs a player in. */
  createOneTimeToken(username: string): string {
    const token = randomUUID();
    this.oneTimeTokens.set(token, username);
    return token;
  }

  /** Returns the account of a one-time token, or `null` if the token is invalid or a login would be refused. */
  redeem(token: string | undefined): Account | null {
    const account = this.accounts.byUsername(this.oneTimeTokens.get(token ?? '') ?? '');
    this.oneTimeTokens.delete(token ?? '');
    if (!account) return null;
    liftExpiredExclusion(account);
    return account.refusal ? null : account;
  }

  /** Ends the user's sessions like a timeout. Remembered ones can be reopened. */
  expire(username: string): number {
    const open = this.sessionsOf(username).filter(({ token }) => !this.isExpired(token));
    for (const session of open) session.lastUse = -Infinity;
    return open.length;
  }

  /** Issues new tokens with the next response to this user. */
  renew(username: string): void {
    this.renewals.add(username);
  }

  reset(): void {
    this.lifetime = HALF_AN_HOUR;
    this.sessions.clear();
    this.remembered.clear();
    this.oneTimeTokens.clear();
    this.renewals.clear();
  }

  /** Reports the state of the request's session in the headers of every response below `context`. */
  createMiddleware(context: string): Middleware {
    return (exchange) => {
      const { path, header, request, response } = exchange;
      if (!path.startsWith(context)) return;
      const currentSession = this.find(header('x-auth-token'));
      const issued = this.issue(exchange, currentSession);
      if (issued) {
        this.close(currentSession?.token);
        request.headers['x-auth-token'] = issued.token;
        response.setHeader('auth-token', issued.token);
        response.setHeader('rtkn', issued.rtkn);
        response.setHeader('utkn', issued.utkn);
      }
      const session = issued ?? currentSession;
      response.setHeader('auth', String(!!session));
      if (!session) return;
      response.setHeader('auth-expiration-date', String(this.lifetime));
      // Checking whether the session has expired must not extend it.
      if (!path.endsWith('/checkIfSessionExpired.json')) session.lastUse = Date.now();
    };
  }

  private sessionsOf(username: string): readonly Session[] {
    return [...this.sessions.values()].filter((session) => session.username === username);
  }

  private find(token: string | undefined): Session | undefined {
    return this.isExpired(token ?? '') ? undefined : this.sessions.get(token!);
  }

  /**
   * Opens a new session for this request if it has an external token, if the current session must be renewed, or
   * if a remembered session is reopened.
   */
  private issue(
    { path, header, response }: Exchange,
    currentSession: Session | undefined,
  ): Session | undefined {
    const external = this.redeem(header('extkn'));
    if (external) {
      response.setHeader('extknLogin', 'true');
      return this.open(external, false);
    }
    if (currentSession && this.renewals.delete(currentSession.username)) {
      return this.open(this.accounts.byUsername(currentSession.username)!, currentSession.remembered);
    }
    const rtkn = header('rtkn') ?? '';
    const username = this.remembered.get(rtkn);
    // A client that has lost its session requests the user record without a token.
    if (!username || header('x-auth-token') || !path.endsWith('/iUserInfo.json')) return undefined;
    this.remembered.delete(rtkn);
    return this.open(this.accounts.byUsername(username)!, true);
  }
}
