/*
 * Stores in memory, by push token, which kinds of messages a device has switched off and which
 * topics it follows. Devices change both through the vudo routes, and a steering route lists the
 * topics.
 */
import { accepted } from '../http/envelope.ts';
import type { Platform } from '../platform.ts';

/**
 * Also the answer for a token that has stored nothing yet.
 */
const ALL_ENABLED = { bettingDisabled: false, depositsDisabled: false, resultsDisabled: false };

/** Push messages that a device wants to receive, by its push token. */
export function registerPushSettings({ vudo, steering }: Platform): void {
  const settings = new Map<string, typeof ALL_ENABLED>();
  const topics = new Map<string, Set<string>>();

  vudo.post(
    '/getNotificationSettings.html',
    ({ form }) => settings.get(form().get('token') ?? '') ?? ALL_ENABLED,
  );
  vudo.post('/updateNotificationSettings.html', ({ form }) => {
    const { token = '', ...wishes } = Object.fromEntries(form());
    const isDisabled = (name: keyof typeof ALL_ENABLED) => wishes[name] === 'true';
    // Replaces the earlier settings as a whole: a field that is omitted, or isn't exactly "true",
    // counts as enabled.
    settings.set(token, {
      bettingDisabled: isDisabled('bettingDisabled'),
      depositsDisabled: isDisabled('depositsDisabled'),
      resultsDisabled: isDisabled('resultsDisabled'),
    });
    return accepted();
  });
  vudo.post('/fcm/:change.json', ({ params, query, json }) => {
    const token = query.get('regToken') ?? '';
    const followed = new Set(topics.get(token));
    for (const topic of json<readonly string[]>()) {
      // Every other value of the path parameter unsubscribes.
      if (params['change'] === 'subscribe') followed.add(topic);
      else followed.delete(topic);
    }
    topics.set(token, followed);
    return accepted();
  });
  // Sets would become empty objects in JSON, so they are turned into arrays.
  steering.post('/notifications/topics', () =>
    Object.fromEntries([...topics].map(([token, followed]) => [token, [...followed]])),
  );
}
