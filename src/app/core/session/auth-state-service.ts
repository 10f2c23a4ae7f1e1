import { Service, inject } from '@angular/core';
import { BehaviorSubject } from 'rxjs';
import { Storage } from './storage';

type Token = string | null;

/** Holds the session tokens in memory for every request, and on the device for the next start. */
@Service()
export class AuthStateService {
  private readonly storage = inject(Storage);
  private readonly token = new BehaviorSubject<Token>(null);
  private readonly rtkn = new BehaviorSubject<Token>(null);
  private readonly utkn = new BehaviorSubject<Token>(null);
  private readonly cstamp = new BehaviorSubject<Token>(null);

  getToken(): Token {
    return this.token.value;
  }

  getRtkn(): Token {
    return this.rtkn.value;
  }

  getUtkn(): Token {
    return this.utkn.value;
  }

  /** Outlives every logout. */
  getCstamp(): Token {
    return this.cstamp.value;
  }

  isAuthenticated(): boolean {
    return !!this.token.value;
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

  setToken(token: Token, rtkn: Token, utkn: Token, cstamp: Token): void {
    this.token.next(token);
    this.rtkn.next(rtkn);
    this.utkn.next(utkn);
    this.cstamp.next(cstamp);
  }

  /** Memory first, so that a request sent while the store is still writing carries the new tokens. */
  async saveToken(token: Token, rtkn: Token, utkn: Token, cstamp: Token): Promise<void> {
    this.setToken(token, rtkn, utkn, cstamp);
    await this.storage.set('rtkn', rtkn);
    await this.storage.set('auth-token', token);
    await this.storage.set('utkn', utkn);
    await this.storage.set('cstamp', cstamp);
  }

  /** As `saveToken`, for callers that go on with the values in memory when the device stores nothing. */
  async keepToken(token: Token, rtkn: Token, utkn: Token, cstamp: Token): Promise<void> {
    try {
      await this.saveToken(token, rtkn, utkn, cstamp);
    } catch (error) {
      console.warn('The session is not kept on the device', error);
    }
  }

  /** Forgets the session; `cstamp` stays. */
  dropSession(): Promise<void> {
    return this.keepToken(null, null, null, this.getCstamp());
  }
}
