import type { Notifications } from '../notifications/notifications.ts';
import type { Account } from './accounts.ts';

/** Notification types by field of the user record. Changes of other fields are not pushed. */
const NOTIFICATION_TYPES: Readonly<Record<string, string>> = {
  documentStatus: 'ICUSER_DOCUMENT_STATUS_CHANGE',
  identificationStatus: 'ICUSER_IDENTIFICATION_STATUS_CHANGE',
  registrationStatus: 'ICUSER_REG_STATUS_CHANGE',
  amlBlocked: 'ICUSER_AML_BLOCKED',
};

/** Changes the user record and notifies the user. */
export function changeStatus(
  account: Account,
  changes: Readonly<Record<string, unknown>>,
  notifications: Notifications,
): void {
  account.info = { ...account.info, ...changes };
  for (const [field, value] of Object.entries(changes)) {
    const type = NOTIFICATION_TYPES[field];
    if (type) notifications.send(account, type, { [field]: value });
  }
}
