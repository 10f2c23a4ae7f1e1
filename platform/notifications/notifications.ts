/*
 * Creates notifications, keeps a short history of them for each user and pushes them to the user's
 * clients. The language remembered by setLanguage is read at the time of sending, and the finished
 * text is stored, so a later change of language doesn't affect older notifications. Histories and
 * languages are kept in memory by the user's uuid, and reset forgets both.
 */
import { randomUUID } from 'node:crypto';
import type { Account } from '../accounts/accounts.ts';
import { moneyText } from '../accounts/amounts.ts';
import type { Edition } from '../editions/edition.ts';
import type { PushBroker } from '../push/push-broker.ts';
import { type LocalizedText, translate } from '../texts/localized-text.ts';
import { NOTIFICATION_TEXTS } from './notification-texts.ts';

/** Details are sent as strings, whatever their type is. */
export type NotificationDetails = Readonly<Record<string, unknown>>;

export interface UserNotification {
  readonly uuid: string;
  readonly createdTime: number;
  readonly read: boolean;
  readonly userUuid: string;
  readonly notificationType: string;
  readonly title: string;
  readonly body: string;
  readonly data: Readonly<Record<string, string>>;
}

const LONGEST_HISTORY = 50;

/** Notifies users about changes of their accounts, and stores their last notifications. */
export class Notifications {
  private readonly edition: Edition;
  private readonly push: PushBroker;
  /**
   * By the user's uuid, newest first. A list is replaced and never changed in place, so one that
   * was handed out earlier stays as it was.
   */
  private readonly history = new Map<string, readonly UserNotification[]>();
  /** Language of each user's client. */
  private readonly languages = new Map<string, string>();

  constructor(edition: Edition, push: PushBroker) {
    this.edition = edition;
    this.push = push;
  }

  /** Remembers the language in which the user's client sends requests. */
  setLanguage({ info }: Account, language: string | null): void {
    if (language && this.edition.languages.includes(language)) this.languages.set(info.uuid, language);
  }

  /**
   * Sends a notification. `customTexts` replace the default texts of the type. Notifications without a text are not
   * stored.
   */
  send(
    { info }: Account,
    notificationType: string,
    details: NotificationDetails = {},
    customTexts: { readonly title?: string | LocalizedText; readonly body?: string | LocalizedText } = {},
  ): UserNotification {
    // Even null and undefined become the words "null" and "undefined" here, so a detail without a
    // value should be left out by the caller.
    const data = Object.fromEntries(Object.entries(details).map(([name, value]) => [name, String(value)]));
    const texts = NOTIFICATION_TEXTS[notificationType];
    const language = this.languages.get(info.uuid) ?? this.edition.defaultLanguage;
    // Plain strings are used as they are, without filling placeholders. Only localized texts are
    // translated and filled. No text at all gives an empty string.
    const textOf = (text: string | LocalizedText = '') =>
      typeof text === 'string' ? text : this.fillPlaceholders(translate(text, language), data);
    const notification: UserNotification = {
      uuid: randomUUID(),
      createdTime: Date.now(),
      read: false,
      userUuid: info.uuid,
      notificationType,
      title: textOf(customTexts.title ?? texts?.title),
      body: textOf(customTexts.body ?? texts?.body),
      data,
    };
    // The new one goes first and the list is cut at the end, so the 51st notification pushes out
    // the oldest.
    if (notification.body)
      this.history.set(info.uuid, [notification, ...this.of(info.uuid)].slice(0, LONGEST_HISTORY));
    // Also happens without a text, since the client may have to react to the type alone.
    this.push.sendToUser(info.uuid, 'IUSER_NOTIFICATIONS', notification);
    return notification;
  }

  /** Newest first. */
  of(userUuid: string): readonly UserNotification[] {
    return this.history.get(userUuid) ?? [];
  }

  reset(): void {
    this.history.clear();
    this.languages.clear();
  }

  private fillPlaceholders(text: string, data: Readonly<Record<string, string>>): string {
    // The amount arrives as a string, so it is turned back into a number before it is formatted as
    // money.
    return text.replace(/\{(\w+)\}/g, (_, name: string) =>
      name === 'amount' ? moneyText(Number(data[name] ?? 0), this.edition) : (data[name] ?? ''),
    );
  }
}
