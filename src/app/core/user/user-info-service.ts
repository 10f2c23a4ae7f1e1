import { HttpClient } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import { BehaviorSubject, type Observable, Subject } from 'rxjs';
import { Storage } from '../session/storage';
import { AppSettings } from '../settings/app-settings';
import { DomainService } from '../settings/domain-service';
import type { IUserInfo } from './user-info';

const STORAGE_KEY = 'iuser-info';

/** Keeps the record of the logged-in user on the device and in a stream; null means nobody. */
@Service()
export class UserInfoService {
  /** Callers that end a session publish null here themselves, once the stored record is gone. */
  readonly iUserInfoData = new BehaviorSubject<IUserInfo | null>(null);

  private readonly http = inject(HttpClient);
  private readonly domain = inject(DomainService);
  private readonly storage = inject(Storage);
  private readonly settings = inject(AppSettings);
  private readonly amlBlocked = new Subject<boolean>();
  private readonly documentStatus = new Subject<unknown>();
  private readonly registrationStatus = new Subject<string>();
  /** The record of a device that stores nothing. */
  private unstored: IUserInfo | null = null;

  getUSerInfoSubs(): Observable<IUserInfo | null> {
    return this.iUserInfoData.asObservable();
  }

  async getIUserInfo(): Promise<IUserInfo | null> {
    return this.unstored ?? this.storage.get<IUserInfo>(STORAGE_KEY);
  }

  pollIUserInfo(): Observable<IUserInfo | null> {
    return this.http.get<IUserInfo | null>(`${this.domain.getAddress()}/profile/iUserInfo.json`);
  }

  /** The platform may still report a status for a registration that the user has just finished. */
  pollAndSaveIUserInfo(registrationFinished: boolean): void {
    this.pollIUserInfo().subscribe({
      next: (record) => {
        if (record && registrationFinished) record.registrationStatus = null;
        void this.saveIUserInfo(record);
      },
      error: (error) => console.warn('The user record could not be read', error),
    });
  }

  async saveIUserInfo(record: IUserInfo | null): Promise<void> {
    await this.saveIUserInfoOnly(record);
    this.iUserInfoData.next(record);
  }

  async saveIUserInfoOnly(record: IUserInfo | null): Promise<void> {
    if (record) this.settings.homePageConfig = record.homePage ?? null;
    await this.store(record);
  }

  async clearIUserInfo(): Promise<void> {
    this.settings.homePageConfig = null;
    await this.store(null);
  }

  async isRegistrationFinished(): Promise<boolean> {
    const record = await this.getIUserInfo();
    return !!record && record.registrationStatus == null;
  }

  async isRegistrationNotFinished(): Promise<boolean> {
    const record = await this.getIUserInfo();
    return !!record && record.registrationStatus != null;
  }

  /** -1 when nobody is logged in. */
  async getUserRegistrationStatus(): Promise<number | null | undefined> {
    const record = await this.getIUserInfo();
    return record ? record.registrationStatus : -1;
  }

  sendAmlBlockedChange(blocked: boolean): void {
    this.amlBlocked.next(blocked);
  }

  getAmlBlockedChangeSubject(): Observable<boolean> {
    return this.amlBlocked.asObservable();
  }

  sendDocumentStatusChange(status: unknown): void {
    this.documentStatus.next(status);
  }

  getDocumentStatusChangeSubject(): Observable<unknown> {
    return this.documentStatus.asObservable();
  }

  sendRegistrationStatus(notification: { readonly notificationType: string }): void {
    const type = notification.notificationType;
    if (type === 'ICUSER_REG_STATUS_CHANGE') this.registrationStatus.next(type);
  }

  getRegistrationStatusSubject(): Observable<string> {
    return this.registrationStatus.asObservable();
  }

  private async store(record: IUserInfo | null): Promise<void> {
    try {
      await this.storage.set(STORAGE_KEY, record);
      this.unstored = null;
    } catch (error) {
      this.unstored = record;
      console.warn('The user record is not kept on the device', error);
    }
  }
}
