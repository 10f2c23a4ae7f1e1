import { Service, inject } from '@angular/core';
import { BehaviorSubject, type Observable, Subject, filter, map, takeUntil } from 'rxjs';
import { requireField, nullIfNoContent } from '../requests/response-operators';
import { VudoApi } from '../requests/vudo-api';
import { LatestResponse } from '../session/latest-response';
import { Storage } from '../session/storage';
import { AppSettings } from '../settings/app-settings';
import type { IUserInfo } from './user-info';

const STORAGE_KEY = 'iuser-info';

/** Stores the record of the logged-in user on the device and publishes it. */
@Service()
export class UserInfoService {
  /** `null` if nobody is logged in; published when a session ends. */
  readonly iUserInfoData = new BehaviorSubject<IUserInfo | null>(null);

  private readonly api = inject(VudoApi);
  private readonly storage = inject(Storage);
  private readonly settings = inject(AppSettings);
  private readonly polled = new LatestResponse<IUserInfo | null>('the user');
  private readonly amlBlocked = new Subject<boolean>();
  private readonly documentStatus = new Subject<number>();
  private readonly registrationStatus = new Subject<string>();

  constructor() {
    this.polled.asObservable().subscribe((record) => void this.saveIUserInfo(record));
  }

  getUSerInfoSubs(): Observable<IUserInfo | null> {
    return this.iUserInfoData.asObservable();
  }

  getIUserInfo(): Promise<IUserInfo | null> {
    return this.storage.get(STORAGE_KEY);
  }

  pollIUserInfo(): Observable<IUserInfo | null> {
    return this.api.get<IUserInfo>('/profile/iUserInfo.json').pipe(requireField('uuid'), nullIfNoContent);
  }

  /**
   * Reloads the user record. With `registrationFinished`, the registration status is ignored, as the platform
   * may still report one right after the user has finished. The response is dropped if the user changes in the
   * meantime.
   */
  pollAndSaveIUserInfo(registrationFinished: boolean): void {
    const user = this.iUserInfoData.value?.uuid;
    const userChange = this.iUserInfoData.pipe(filter((record) => record?.uuid !== user));
    this.polled.poll(
      this.pollIUserInfo().pipe(
        map((record) => (record && registrationFinished ? { ...record, registrationStatus: null } : record)),
        takeUntil(userChange),
      ),
    );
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

  /** Returns -1 if nobody is logged in. */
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

  sendDocumentStatusChange(status: number): void {
    this.documentStatus.next(status);
  }

  getDocumentStatusChangeSubject(): Observable<number> {
    return this.documentStatus.asObservable();
  }

  sendRegistrationStatus(notification: { readonly notificationType: string }): void {
    const type = notification.notificationType;
    if (type === 'ICUSER_REG_STATUS_CHANGE') this.registrationStatus.next(type);
  }

  getRegistrationStatusSubject(): Observable<string> {
    return this.registrationStatus.asObservable();
  }

  /** If the device can't store the record, it is kept in memory until the next startup. */
  private async store(record: IUserInfo | null): Promise<void> {
    await this.storage
      .set(STORAGE_KEY, record)
      .catch((error) => console.warn('Could not store the user record:', error));
  }
}
