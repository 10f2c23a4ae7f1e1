import { Service, inject } from '@angular/core';
import { Storage } from './storage';

type Token = string | null;

/** Holds the session tokens in memory for requests, and on the device for the next startup. */
@Service()
export class AuthStateService {
  private readonly storage = inject(Storage);
  /** By their storage keys, in the order in which they are stored. */
  private tokens = tokensByKey(null, null, null, null);
  /** The token of a lost session. It stays on the device until the session is reopened or ended. */
  private lostToken: Token = null;
  /** How often a login or logout in another tab has replaced a user's session in this one. */
  private replacementCount = 0;

  getToken(): Token {
    return this.tokens['auth-token'];
  }

  getRtkn(): Token {
    return this.tokens.rtkn;
  }

  getUtkn(): Token {
    return this.tokens.utkn;
  }

  /** Survives every logout. */
  getCstamp(): Token {
    return this.tokens.cstamp;
  }

  getReplacementCount(): number {
    return this.replacementCount;
  }

  isAuthenticated(): boolean {
    return !!this.getToken();
  }

  checkToken(): Promise<Token> {
    return this.storage.get('auth-token');
  }

  checkRtkn(): Promise<Token> {
    return this.storage.get('rtkn');
  }

  checkUtkn(): Promise<Token> {
    return this.storage.get('utkn');
  }

  checkCstamp(): Promise<Token> {
    return this.storage.get('cstamp');
  }

  /** Drops a token that the platform no longer accepts. A remembered session can still be reopened. */
  dropToken(): void {
    this.lostToken = this.getToken();
    this.setToken(null, this.getRtkn(), null, this.getCstamp());
  }

  /** Reads the stored tokens, as another tab may have stored another session. */
  async reloadTokens(): Promise<void> {
    const token = await this.checkToken();
    const rtkn = await this.checkRtkn();
    const utkn = await this.checkUtkn();
    const cstamp = await this.checkCstamp();
    if (this.getRtkn() && rtkn !== this.getRtkn()) this.replacementCount++;
    if (token && token === this.lostToken) this.setToken(null, rtkn, null, cstamp);
    else this.setToken(token, rtkn, utkn, cstamp);
  }

  setToken(token: Token, rtkn: Token, utkn: Token, cstamp: Token): void {
    this.tokens = tokensByKey(token, rtkn, utkn, cstamp);
  }

  /** Sets the tokens in memory first, so that requests sent during the storing already use them. */
  async saveToken(token: Token, rtkn: Token, utkn: Token, cstamp: Token): Promise<void> {
    this.setToken(token, rtkn, utkn, cstamp);
    for (const [key, value] of Object.entries(this.tokens)) await this.storage.set(key, value);
  }

  /** Like `saveToken`, but if the device can't store the tokens, they are only kept in memory. */
  async trySaveToken(token: Token, rtkn: Token, utkn: Token, cstamp: Token): Promise<void> {
    this.setToken(token, rtkn, utkn, cstamp);
    for (const [key, value] of Object.entries(this.tokens)) {
      await this.storage.set(key, value).catch((error) => console.warn(`Could not store "${key}":`, error));
    }
  }
}

function tokensByKey(token: Token, rtkn: Token, utkn: Token, cstamp: Token) {
  return { rtkn, 'auth-token': token, utkn, cstamp };
}
