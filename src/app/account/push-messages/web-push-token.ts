import type { Properties } from '../../core/settings/app-settings';

const FIELDS = [
  'apiKey',
  'authDomain',
  'databaseURL',
  'projectId',
  'storageBucket',
  'messagingSenderId',
  'appId',
  'measurementId',
  'vapidKey',
] as const;

export type WebPushOptions = Readonly<Record<(typeof FIELDS)[number], string>>;

/** The push vendor's settings of this edition, each under "firebase.web." and its name. */
export function webPushOptions(properties: Properties | null): WebPushOptions {
  const entries = FIELDS.map((field) => [field, (properties?.[`firebase.web.${field}`] as string) ?? '']);
  return Object.fromEntries(entries) as WebPushOptions;
}

/**
 * Asks the browser for the permission and the push vendor for a token; null when either refuses. The
 * worker takes the settings from its own address, so that none stands in a file.
 */
export async function requestWebPushToken(options: WebPushOptions): Promise<string | null> {
  if (!options.apiKey || (await Notification.requestPermission()) !== 'granted') return null;
  const [{ initializeApp, getApps }, { getMessaging, getToken }] = await Promise.all([
    import('firebase/app'),
    import('firebase/messaging'),
  ]);
  const app = getApps()[0] ?? initializeApp(options);
  const worker = `/firebase-messaging-sw.js?${new URLSearchParams(options)}`;
  const scope = '/firebase-cloud-messaging-push-scope';
  const serviceWorkerRegistration = await navigator.serviceWorker.register(worker, { scope });
  return (
    (await getToken(getMessaging(app), { vapidKey: options.vapidKey, serviceWorkerRegistration })) || null
  );
}
