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

/** Returns the settings of the push service for this edition. Their keys begin with "firebase.web.". */
export function webPushOptions(properties: Properties | null): WebPushOptions {
  const entries = FIELDS.map((field) => [field, properties?.[`firebase.web.${field}`] ?? '']);
  return Object.fromEntries(entries) as WebPushOptions;
}

/**
 * Asks for the permission to show notifications and requests a push token. Returns `null` if either is refused.
 * The service worker gets the settings in its URL, so that they aren't stored in a file.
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
