/*
 * Holds the default texts of notifications, keyed by notification type. It is plain data: the send
 * method of Notifications looks up the type, takes the title and body from here unless its caller
 * passes others, picks the language of the user's client and then fills in the details. Each text
 * is given in Serbian, English and Macedonian, in this order, and some add a fourth with the
 * ijekavian wording. A type can be added here without changing send, which accepts any string as
 * the type, but the key must match the string that the sender uses.
 */
import { type LocalizedText, localizedText } from '../texts/localized-text.ts';

/** Texts of a notification. "{name}" is replaced by the detail with that name. */
interface NotificationTexts {
  /**
   * Goes through the same translation and filling as the body, although none of the titles below
   * has a placeholder. Title and body are replaced separately, so a caller that passes only its
   * own title keeps the default body of the type. The title has no influence on whether a
   * notification is stored.
   */
  readonly title: LocalizedText;
  /**
   * Decides whether the notification enters the user's history, because one with an empty body is
   * pushed but not stored. The placeholder "{amount}" is special: its detail is formatted as money
   * of the edition, and counts as 0 if it is missing. Other details, such as "{ticketCode}" and
   * "{proposedPayout}", are inserted as the plain string of what the sender passed, and a missing
   * one leaves a gap. Placeholder names must be the same in all languages of a text, since the
   * details are shared by them.
   */
  readonly body: LocalizedText;
}

/** Types without an entry have no text. They only change something in the client. */
export const NOTIFICATION_TEXTS: Readonly<Record<string, NotificationTexts>> = {
  BET: {
    title: localizedText('Tiket je primljen', 'Ticket accepted', 'Тикетот е примен'),
    body: localizedText(
      'Tiket {ticketCode} je uspešno uplaćen. Srećno!',
      'Your bet {ticketCode} has been placed. Good luck!',
      'Тикетот {ticketCode} е успешно уплатен. Со среќа!',
      'Tiket {ticketCode} je uspješno uplaćen. Sretno!',
    ),
  },
  PAYOUT: {
    title: localizedText('Isplata tiketa', 'Ticket paid out', 'Исплата на тикет'),
    body: localizedText(
      'Tiket {ticketCode} vam je doneo {amount}.',
      'Ticket {ticketCode} has paid out {amount}.',
      'Тикетот {ticketCode} ви донесе {amount}.',
      'Tiket {ticketCode} vam je donio {amount}.',
    ),
  },
  DEPOSIT: {
    title: localizedText('Uplata', 'Deposit', 'Уплата'),
    body: localizedText(
      'Na račun je uplaćeno {amount}.',
      '{amount} has been deposited to your account.',
      'На сметката се уплатени {amount}.',
    ),
  },
  WITHDRAWAL: {
    title: localizedText('Isplata', 'Withdrawal', 'Исплата'),
    body: localizedText(
      'Sa računa je isplaćeno {amount}.',
      '{amount} has been paid out.',
      'Од сметката се исплатени {amount}.',
    ),
  },
  BONUS: {
    title: localizedText('Bonus', 'Bonus', 'Бонус'),
    body: localizedText(
      'Dobili ste bonus od {amount}.',
      'You have received a bonus of {amount}.',
      'Добивте бонус од {amount}.',
    ),
  },
  PAYIN_BONUS: {
    title: localizedText('Bonus na uplatu', 'Deposit bonus', 'Бонус на уплата'),
    body: localizedText(
      'Uz uplatu ste dobili {amount}.',
      'You have received a bonus of {amount} for your deposit.',
      'Со уплатата добивте {amount}.',
    ),
  },
  TRANSFER_RECEIVED: {
    title: localizedText('Primljen transfer', 'Transfer received', 'Примен трансфер'),
    body: localizedText(
      'Drugi igrač vam je poslao {amount}.',
      'Another player has sent you {amount}.',
      'Друг играч ви испрати {amount}.',
    ),
  },
  DIRECT: {
    title: localizedText('Poruka', 'Message', 'Порака'),
    body: localizedText(
      'U subotu od 2 do 5 časova radimo na sistemu. Za to vreme uplate i isplate karticom neće biti moguće, a ' +
        'tiketi odigrani pre toga važe kao i uvek. Hvala na strpljenju.',
      'We will be working on the system on Saturday between 2 and 5 a.m. Card deposits and withdrawals will not ' +
        'be possible then; tickets played before stay valid. Thank you for your patience.',
      'Во сабота од 2 до 5 часот работиме на системот. Во тоа време уплатите и исплатите со картичка нема да бидат ' +
        'можни, а тикетите одиграни пред тоа важат како и секогаш. Ви благодариме на трпението.',
      'U subotu od 2 do 5 sati radimo na sistemu. Za to vrijeme uplate i isplate karticom neće biti moguće, a ' +
        'tiketi odigrani prije toga važe kao i uvijek. Hvala na strpljenju.',
    ),
  },
  PAYIN_DENIED: {
    title: localizedText('Tiket je odbijen', 'Ticket refused', 'Тикетот е одбиен'),
    body: localizedText(
      'Uplata tiketa je odbijena.',
      'Your ticket was refused.',
      'Уплатата на тикетот е одбиена.',
    ),
  },
  PAYIN_DENIED_TRY_AGAIN: {
    title: localizedText('Tiket je odbijen', 'Ticket refused', 'Тикетот е одбиен'),
    body: localizedText(
      'Uplata tiketa je odbijena. Pokušajte ponovo.',
      'Your ticket was refused. Please try again.',
      'Уплатата на тикетот е одбиена. Обидете се повторно.',
    ),
  },
  TICKET_ON_AUTH: {
    title: localizedText('Tiket čeka odobrenje', 'Ticket awaits approval', 'Тикетот чека одобрување'),
    body: localizedText(
      'Tiket je poslat na odobrenje.',
      'Your ticket was sent for approval.',
      'Тикетот е испратен на одобрување.',
    ),
  },
  TICKET_CONFIRM_TIMEOUT: {
    title: localizedText('Vreme je isteklo', 'Time has run out', 'Времето истече', 'Vrijeme je isteklo'),
    body: localizedText(
      'Vreme za potvrdu tiketa je isteklo.',
      'The time to confirm your ticket has expired.',
      'Времето за потврда на тикетот истече.',
      'Vrijeme za potvrdu tiketa je isteklo.',
    ),
  },
  PREPAYMENT_CONFIRM_REQUIRED: {
    title: localizedText('Ponuda za tiket', 'Offer for your ticket', 'Понуда за тикет'),
    body: localizedText(
      'Za tiket {ticketCode} nudimo {proposedPayout}.',
      'We offer {proposedPayout} for your ticket {ticketCode}.',
      'За тикетот {ticketCode} нудиме {proposedPayout}.',
    ),
  },
  PREPAYMENT_CONFIRM_DENIED: {
    title: localizedText('Ponuda je odbijena', 'Offer refused', 'Понудата е одбиена'),
    body: localizedText(
      'Tiket {ticketCode} i dalje važi.',
      'Your ticket {ticketCode} stays valid.',
      'Тикетот {ticketCode} и понатаму важи.',
    ),
  },
  IUSER_GIFT: {
    title: localizedText('Poklon', 'Gift', 'Подарок'),
    body: localizedText('Čeka vas poklon.', 'A gift is waiting for you.', 'Ве чека подарок.'),
  },
};
