import type { UserNotification } from '../../account/notifications/user-notification';
import type { ITicket } from '../played/played-ticket';

/** The outcome of a ticket that an operator had to decide on, named like the notification types. */
export type AuthorisationOutcome =
  | 'TICKET_ON_AUTH'
  | 'TICKET_ACCEPTED'
  | 'BET'
  | 'TICKET_ACCEPTED_WITH_CHANGES'
  | 'PAYIN_DENIED'
  | 'PAYIN_DENIED_TRY_AGAIN'
  | 'TICKET_CONFIRM_REJECTED_BY_USER'
  | 'TICKET_CONFIRM_TIMEOUT';

/** Returns `null` if the status has no known meaning. */
export function outcomeOf(changed: ITicket | null | undefined): AuthorisationOutcome | null {
  const isEnded = changed?.authTicketStatus === 2;
  switch (changed?.authStatusType) {
    case 0:
      return 'TICKET_ON_AUTH';
    case 1:
      return isEnded ? 'PAYIN_DENIED_TRY_AGAIN' : 'TICKET_ACCEPTED';
    case 5:
      return 'PAYIN_DENIED';
    case 6:
      if (!isEnded) return 'TICKET_ACCEPTED_WITH_CHANGES';
      return changed.approvedByIUser ? 'TICKET_CONFIRM_REJECTED_BY_USER' : 'TICKET_CONFIRM_TIMEOUT';
    default:
      return null;
  }
}

const DENIALS: readonly string[] = ['PAYIN_DENIED', 'PAYIN_DENIED_TRY_AGAIN', 'TICKET_CONFIRM_TIMEOUT'];

/**
 * Whether the operator offers to accept the ticket on other terms. The platform can also send this as a denial.
 */
export function isProposal({ notificationType, data }: UserNotification): boolean {
  const state = data?.['authTicketStatus'];
  if (notificationType === 'PAYIN_DENIED') return state === '0';
  return notificationType === 'TICKET_ACCEPTED_WITH_CHANGES' && state !== '1';
}

/** Whether the ticket is finally refused. */
export function isDenial(notification: UserNotification): boolean {
  return DENIALS.includes(notification.notificationType) && !isProposal(notification);
}

export const UNKNOWN_OUTCOME = { key: 'nx_ticket.authorization.timeout', mark: 'warning' } as const;
const ACCEPTED = { key: 'ticket.successfully_saved', mark: 'success' } as const;
const REFUSED = { key: 'user-notification-bet-positive', mark: 'error' } as const;

export type OutcomeMessage = typeof UNKNOWN_OUTCOME | typeof ACCEPTED | typeof REFUSED;

export function resolveAuthStatusMessageKeyForNotificationType(
  outcome: AuthorisationOutcome,
): OutcomeMessage {
  switch (outcome) {
    case 'BET':
    case 'TICKET_ACCEPTED':
      return ACCEPTED;
    case 'PAYIN_DENIED':
    case 'PAYIN_DENIED_TRY_AGAIN':
    case 'TICKET_CONFIRM_REJECTED_BY_USER':
    case 'TICKET_CONFIRM_TIMEOUT':
      return REFUSED;
    default:
      return UNKNOWN_OUTCOME;
  }
}
