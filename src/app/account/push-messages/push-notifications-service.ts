import { Service } from '@angular/core';
import { type Observable, ReplaySubject, firstValueFrom } from 'rxjs';
import type { PushData } from './push-data';

export interface TappedMessage {
  /** "tap" is the plain tap on the notification. */
  readonly actionId: string;
  readonly notification: { readonly data: PushData };
}

/** How many messages a late subscriber still gets. */
const KEPT_MESSAGES = 10;

/** The device's push plugin; for the native app only. */
@Service()
export class PushNotificationsService {
  private readonly token = new ReplaySubject<string>(1);
  private readonly received = new ReplaySubject<PushData>(KEPT_MESSAGES);
  private readonly tapped = new ReplaySubject<TappedMessage>(KEPT_MESSAGES);

  async init(): Promise<void> {
    if (!(await this.requestPermission())) return;
    const { FirebaseMessaging } = await plugin();
    await FirebaseMessaging.addListener('notificationReceived', ({ notification }) =>
      this.received.next(dataOf(notification)),
    );
    await FirebaseMessaging.addListener('notificationActionPerformed', ({ actionId, notification }) =>
      this.tapped.next({ actionId, notification: { data: dataOf(notification) } }),
    );
  }

  /** With the permission the device is registered, and its token comes on the stream. */
  async requestPermission(): Promise<boolean> {
    const { FirebaseMessaging } = await plugin();
    const permitted =
      (await this.isPermitted()) || (await FirebaseMessaging.requestPermissions()).receive === 'granted';
    if (!permitted) return false;
    await FirebaseMessaging.addListener('tokenReceived', ({ token }) => this.token.next(token));
    FirebaseMessaging.getToken().then(
      ({ token }) => this.token.next(token),
      (error) => console.error(`Error on registration: ${JSON.stringify(error)}`),
    );
    return true;
  }

  async isPermitted(): Promise<boolean> {
    const { FirebaseMessaging } = await plugin();
    return (await FirebaseMessaging.checkPermissions()).receive === 'granted';
  }

  getTokenAsObservable(): Observable<string> {
    return this.token.asObservable();
  }

  getTokenAsPromise(): Promise<string> {
    return firstValueFrom(this.token);
  }

  onMessage(): Observable<PushData> {
    return this.received.asObservable();
  }

  onTappedMessage(): Observable<TappedMessage> {
    return this.tapped.asObservable();
  }

  async subscribeToTopic(topic: string): Promise<void> {
    const { FirebaseMessaging } = await plugin();
    await FirebaseMessaging.subscribeToTopic({ topic });
  }

  async unsubscribeFromTopic(topic: string): Promise<void> {
    const { FirebaseMessaging } = await plugin();
    await FirebaseMessaging.unsubscribeFromTopic({ topic });
  }
}

/** The module, never the plugin itself: awaiting that would call it. */
function plugin() {
  return import('@capacitor-firebase/messaging');
}

/** On iOS the whole payload is the data, the system's part of it included. */
function dataOf({ data }: { readonly data?: unknown }): PushData {
  return (data ?? {}) as PushData;
}
