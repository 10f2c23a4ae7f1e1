import { Service, inject } from '@angular/core';
import { Storage } from './storage';

type Token = string | null;

/** Holds the session tokens in memory for every request, and on the device for the next start. */
@Service()
export class AuthStateService {
  private readonly storage = inject(Storage);
  /** By their keys on the device, in the order in which they are stored. */
  private tokens = tokensByKey(null, null, null, null);
  /** It stays on the device until it is known what follows. */
  private lost: Token = null;
  /** How many logins and logouts of other tabs have taken the place of the session held here. */
  private replacements = 0;

  getToken(): Token {
    return this.tokens['auth-token'];
  }

  getRtkn(): Token {
    return this.tokens.rtkn;
  }

  getUtkn(): Token {
    return this.tokens.utkn;
  }

  /** Outlives every logout. */
  getCstamp(): Token {
    return this.tokens.cstamp;
  }

  getReplacements(): number {
    return this.replacements;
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

  /** The platform knows the session no more; a remembered one may come back. */
  loseToken(): void {
    this.lost = this.getToken();
    this.setToken(null, this.getRtkn(), null, this.getCstamp());
  }

  /** Another tab may have stored another session. */
  async readAgain(): Promise<void> {
    const [token, utkn] = [await this.checkToken(), await this.checkUtkn()];
    const [rtkn, cstamp] = [await this.checkRtkn(), await this.checkCstamp()];
    if (rtkn !== this.getRtkn()) this.replacements++;
    if (token && token === this.lost) this.setToken(null, rtkn, null, cstamp);
    else this.setToken(token, rtkn, utkn, cstamp);
  }

  setToken(token: Token, rtkn: Token, utkn: Token, cstamp: Token): void {
    this.tokens = tokensByKey(token, rtkn, utkn, cstamp);
  }

  /** Memory first, so that a request sent while the store is still writing carries the new tokens. */
  async saveToken(token: Token, rtkn: Token, utkn: Token, cstamp: Token): Promise<void> {
    this.setToken(token, rtkn, utkn, cstamp);
    for (const [key, value] of Object.entries(this.tokens)) await this.storage.set(key, value);
  }

  /** As `saveToken`, for callers that go on with the values in memory when the device stores nothing. */
  async keepToken(token: Token, rtkn: Token, utkn: Token, cstamp: Token): Promise<void> {
    this.setToken(token, rtkn, utkn, cstamp);
    for (const [key, value] of Object.entries(this.tokens)) {
      await this.storage.set(key, value).catch((error) => console.warn(`"${key}" is not stored`, error));
    }
  }
}

function tokensByKey(token: Token, rtkn: Token, utkn: Token, cstamp: Token) {
  return { rtkn, 'auth-token': token, utkn, cstamp };
}
