import { forUsers } from '../accounts/for-users.ts';
import { accepted, refused, translateFor } from '../http/envelope.ts';
import type { Platform } from '../platform.ts';
import { localizedText } from '../texts/localized-text.ts';
import { authorisationRecord } from './ticket-record.ts';

const TEXTS = {
  tooLate: localizedText(
    'Vreme za odgovor je isteklo.',
    'The time to answer has expired.',
    'Времето за одговор истече.',
    'Vrijeme za odgovor je isteklo.',
  ),
  accepted: localizedText(
    'Tiket je uspešno uplaćen.',
    'Your bet has been placed.',
    'Тикетот е успешно уплатен.',
    'Tiket je uspješno uplaćen.',
  ),
  rejected: localizedText(
    'Promene su odbijene, ulog je vraćen.',
    'You have refused the changes. Your stake is back in your account.',
    'Промените се одбиени, влогот е вратен.',
    'Promjene su odbijene, ulog je vraćen.',
  ),
};

/** Routes for tickets that the operator has to approve: their state, and the user's answer to changed terms. */
export function registerAuthorisation(platform: Platform): void {
  const { vudo, sessions, tickets, payIns } = platform;
  vudo.get(
    '/profile/getTicketAuthByUuid/:uuid.json',
    forUsers(sessions, (account, exchange) => {
      const ticket = tickets.ownedBy(account, exchange.params['uuid']!);
      return {
        ITicketList: ticket
          ? authorisationRecord(ticket, platform, exchange.query.get('locale') ?? '')
          : null,
      };
    }),
  );
  /** Older requests identify the ticket, and name the user's decision, by other fields. */
  const answer = (path: string, name: 'uuid' | 'code' | 'id', choice?: 'accept' | 'auth') =>
    vudo.post(
      path,
      forUsers(sessions, (account, exchange) => {
        const form = exchange.form();
        const id = form.get(name) ?? '';
        const uuid = name === 'code' ? (tickets.byCode(id)?.uuid ?? '') : id;
        const ticket = tickets.ownedBy(account, uuid);
        const isAccepted = !!choice && form.get(choice) === 'true';
        if (!ticket || !payIns.answer(ticket, isAccepted))
          return refused(translateFor(exchange, TEXTS.tooLate));
        return accepted(null, translateFor(exchange, isAccepted ? TEXTS.accepted : TEXTS.rejected));
      }),
    );
  answer('/profile/acceptOrRejectChangedRequestByUuid.html', 'uuid', 'accept');
  answer('/profile/authoriseTicket.html', 'code', 'auth');
  answer('/profile/rejectChangedRequestById.html', 'id');
}
