import { Service, inject, signal } from '@angular/core';
import type { Observable } from 'rxjs';
import { requireField } from '../../core/requests/response-operators';
import { pathOf } from '../../core/requests/path-of';
import { VudoApi } from '../../core/requests/vudo-api';
import { Storage } from '../../core/session/storage';
import type { VudoResponse } from '../../core/session/vudo-response';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { userChanges } from '../../core/user/user-changes';
import { UserInfoService } from '../../core/user/user-info-service';

export interface TransferStart {
  /** `message` contains the code. */
  readonly vudoResponse: VudoResponse;
}

export interface TransferEnd {
  readonly vudoResponse: {
    readonly vudoResponseStatus: 'OK' | 'ERROR' | 'CAPTCHA_ERROR';
    readonly message?: string | null;
  };
  readonly transferRequest?: { readonly amount: number; readonly currency: { readonly ccy: string } } | null;
}

interface StoredCode {
  readonly uuid: string;
  readonly code: string;
  readonly expiry: number;
}

const STORAGE_KEY = 'transferCode';
/** How long a code is kept in memory, in ms, regardless of the platform's limit. */
const MEMORY_LIFETIME = 180_000;

/** Transfers money between users by a code. The sender still sees the code when they return to the page. */
@Service()
export class UserTransferService {
  private readonly api = inject(VudoApi);
  private readonly storage = inject(Storage);
  private readonly users = inject(UserInfoService);
  private readonly lifetime =
    60_000 * (inject(ParameterUtils).getParameterValue<number>('VUDO_TRANSFER_CONFIRM_TIME') ?? 0);
  private readonly code = signal<string | null>(null);
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor() {
    userChanges(this.users.iUserInfoData).subscribe(() => this.replaceCode(null));
  }

  createTransferRequest(amount: number): Observable<TransferStart> {
    return this.api
      .get<TransferStart>(pathOf`/profile/transfer/${amount}.json`)
      .pipe(requireField('vudoResponse'));
  }

  confirmTransferRequest(tan: string, captcha: string): Observable<TransferEnd> {
    return this.api
      .postForm<TransferEnd>('/profile/transfer/confirm.html', { tan, captcha })
      .pipe(requireField('vudoResponse'));
  }

  /** Restarts the timer, so that every code is kept for the full time. */
  setCode(code: string): void {
    this.replaceCode(code);
    this.timer = setTimeout(() => this.code.set(null), MEMORY_LIFETIME);
  }

  getCode(): string | null {
    return this.code();
  }

  /** Stores a code on the device for as long as the platform accepts it. */
  async setCodeWithStorage(code: string): Promise<void> {
    const uuid = await this.userUuid();
    const codes = (await this.storage.get<readonly StoredCode[]>(STORAGE_KEY)) ?? [];
    await this.storage.set(STORAGE_KEY, [...codes, { uuid, code, expiry: Date.now() + this.lifetime }]);
  }

  /** Returns the oldest valid code of the current user. */
  async getCodeWithStorage(): Promise<string | null> {
    const uuid = await this.userUuid();
    const codes = (await this.storage.get<readonly StoredCode[]>(STORAGE_KEY)) ?? [];
    const valid = codes.filter(({ expiry }) => expiry > Date.now());
    if (!valid.length) await this.storage.remove(STORAGE_KEY);
    else if (valid.length < codes.length) await this.storage.set(STORAGE_KEY, valid);
    return valid.find((stored) => stored.uuid === uuid)?.code ?? null;
  }

  private async userUuid(): Promise<string> {
    const user = await this.users.getIUserInfo();
    if (!user) throw new Error('The user is not logged in');
    return user.uuid;
  }

  private replaceCode(code: string | null): void {
    clearTimeout(this.timer);
    this.code.set(code);
  }
}
