import type { Account } from '../accounts/accounts.ts';
import { changeStatus } from '../accounts/user-status.ts';
import type { Notifications } from '../notifications/notifications.ts';
import { localizedText } from '../texts/localized-text.ts';
import { Timers } from '../timers.ts';

const VERIFIED = 2;
const REQUIRED = 4;
/** Time in ms that the review of a document takes. */
const REVIEW_DURATION = 8000;
/** Minimum length in base64 characters. Smaller pictures count as unreadable. */
const MIN_READABLE_LENGTH = 6000;

const REVIEW_NOTIFICATION = {
  title: localizedText(
    'Provera dokumenata',
    'Document check',
    'Проверка на документи',
    'Provjera dokumenata',
  ),
  accepted: localizedText(
    'Vaš dokument je prihvaćen. Hvala!',
    'Your document has been accepted. Thank you!',
    'Вашиот документ е прифатен. Ви благодариме!',
    'Vaš dokument je prihvaćen. Hvala!',
  ),
  refused: localizedText(
    'Podaci na dokumentu se ne vide dovoljno jasno. Pošaljite novu sliku.',
    'The details on your document are not clear enough. Please send a new picture.',
    'Податоците на документот не се доволно јасни. Испратете нова слика.',
    'Podaci na dokumentu se ne vide dovoljno jasno. Pošaljite novu sliku.',
  ),
};

/** Documents under review. The documents themselves are not stored. */
export class Documents {
  private readonly notifications: Notifications;
  private readonly timers = new Timers();
  /** Accounts with a document under review, and whether that document is readable. */
  private readonly waiting = new Map<Account, { readonly isReadable: boolean }>();

  constructor(notifications: Notifications) {
    this.notifications = notifications;
  }

  /** A new document replaces the previous one. */
  receive(account: Account, document: string): void {
    const review = { isReadable: document.length >= MIN_READABLE_LENGTH };
    this.waiting.set(account, review);
    this.timers.after(REVIEW_DURATION, () => {
      if (this.waiting.get(account) === review) this.decide(account, review.isReadable);
    });
  }

  /** Ends the review. Returns `false` if there is no document to review. */
  decide(account: Account, isAccepted: boolean): boolean {
    if (!this.waiting.delete(account)) return false;
    const isIdentityOpen = account.info['identificationStatus'] === REQUIRED;
    const changes = isAccepted
      ? { documentStatus: 1, ...(isIdentityOpen && { identificationStatus: VERIFIED }) }
      : { documentStatus: 0 };
    changeStatus(account, changes, this.notifications);
    this.notifications.send(
      account,
      'DIRECT',
      {},
      { title: REVIEW_NOTIFICATION.title, body: REVIEW_NOTIFICATION[isAccepted ? 'accepted' : 'refused'] },
    );
    return true;
  }

  reset(): void {
    this.timers.clear();
    this.waiting.clear();
  }
}
