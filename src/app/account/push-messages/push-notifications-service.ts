import { Service } from '@angular/core';
import { type Observable, ReplaySubject, firstValueFrom } from 'rxjs';
import type { PushData } from './push-data';

export interface TappedMessage {
  /** "tap" if the user has tapped the notification itself. */
  readonly actionId: string;
  readonly notification: { readonly data: PushData };
}

/** Number of past messages that a late subscriber still receives. */
const KEPT_MESSAGES = 10;

/** Wraps the push plugin. Only for the native app. */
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

  /** If the user permits it, registers the device, and emits its token in `getTokenAsObservable`. */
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

/** Returns the module instead of the plugin: `await` would call `then` on the plugin. */
function plugin() {
  return import('@capacitor-firebase/messaging');
}

/** On iOS, `data` is the whole payload, including the system's `aps` part. */
function dataOf({ data }: { readonly data?: unknown }): PushData {
  return data ?? {};
}
