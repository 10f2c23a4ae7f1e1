/** How the client handles notifications of one type. */
interface NotificationHandling {
  /** The notification is kept in the user's history. */
  readonly isStored?: boolean;
  /** Its text is shown in a toast of this colour. */
  readonly toast?: 'success' | 'warning' | 'danger';
  /** The notification changes the user record. */
  readonly isUserStatus?: boolean;
}

const STORED_WITH_TOAST: NotificationHandling = { isStored: true, toast: 'success' };
const USER_STATUS: NotificationHandling = { isUserStatus: true };

const HANDLING = {
  BET: STORED_WITH_TOAST,
  DEPOSIT: STORED_WITH_TOAST,
  WITHDRAWAL: STORED_WITH_TOAST,
  BONUS: STORED_WITH_TOAST,
  PAYIN_BONUS: STORED_WITH_TOAST,
  PAYOUT: STORED_WITH_TOAST,
  TRANSFER_RECEIVED: { isStored: true },
  DIRECT: { isStored: true },

  PAYIN_DENIED: { toast: 'danger' },
  PAYIN_DENIED_TRY_AGAIN: { toast: 'danger' },
  TICKET_CONFIRM_TIMEOUT: { toast: 'danger' },
  TICKET_ON_AUTH: { toast: 'warning' },
  IUSER_GIFT: { toast: 'success' },

  ICUSER_DOCUMENT_STATUS_CHANGE: USER_STATUS,
  ICUSER_BLINKING_CUSTOMERID_CHANGE: USER_STATUS,
  ICUSER_IDENTITY_IN_PROGRESS_CHANGE: USER_STATUS,
  ICUSER_IDENTIFICATION_STATUS_CHANGE: USER_STATUS,
  ICUSER_REG_STATUS_CHANGE: USER_STATUS,
  ICUSER_AML_BLOCKED: USER_STATUS,

  IUSER_ACCOUNT_BALANCE: {},
  IUSER_GIFT_CHANGE: {},
  ICUSER_BONUS_STATUS_CHANGE: {},

  // Handled by the code for tickets and cash-out.
  TICKET_ACCEPTED_WITH_CHANGES: {},
  PREPAYMENT_CONFIRM_REQUIRED: {},
  PREPAYMENT_APPROVED: {},
  PREPAYMENT_DENIED: {},
  PREPAYMENT_EXPIRED: {},
  PREPAYMENT_CONFIRM_DENIED: {},
  PREPAYMENT_CONFIRM_EXPIRED: {},
} as const satisfies Record<string, NotificationHandling>;

export type NotificationType = keyof typeof HANDLING;

/** Types that this client doesn't know have no handling. */
export function handlingOf({
  notificationType,
}: {
  notificationType: NotificationType;
}): NotificationHandling {
  return HANDLING[notificationType] ?? {};
}
