/*
 * Connects the notifications to HTTP. Middleware notes the language of each logged-in user's
 * client from the requests it sees, and that language decides the texts of later notifications.
 * Users read their history through one route, while the steering route sends them notifications on
 * demand.
 */
import { reply } from '../http/router.ts';
import type { Platform } from '../platform.ts';
import type { NotificationDetails } from './notifications.ts';
import { registerPushSettings } from './push-settings.ts';

interface NotificationRequest {
  readonly notificationType: string;
  readonly title?: string;
  readonly body?: string;
  readonly data?: NotificationDetails;
  /** Number of notifications to send. "{n}" in the text is replaced by the current number. */
  readonly times?: number;
}

export function registerNotifications(platform: Platform): void {
  const { rest, steering, accounts, sessions, notifications, middleware } = platform;
  registerPushSettings(platform);
  middleware.push((exchange) => {
    const account = sessions.accountOf(exchange);
    // A request without a locale, or with one that the edition lacks, leaves the remembered
    // language as it is.
    if (account) notifications.setLanguage(account, exchange.query.get('locale'));
  });
  rest.get('/user/notifications', ({ query }) => notifications.of(query.get('userUuid') ?? ''));

  steering.post('/notifications/:username', ({ params, json }) => {
    const account = accounts.byUsername(params['username']!);
    if (!account) return reply(404, { message: 'There is no such account' });
    const { notificationType, title, body, data, times = 1 } = json<NotificationRequest>();
    // With times 3, the body "Message {n}" is sent as "Message 1" to "Message 3". An omitted title
    // or body stays undefined, so the default text of the type applies. The answer is a list even
    // for a single notification.
    return Array.from({ length: times }, (_, i) =>
      notifications.send(account, notificationType, data, {
        title,
        body: body?.replaceAll('{n}', String(i + 1)),
      }),
    );
  });
}
