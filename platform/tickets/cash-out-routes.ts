import { forUsers } from '../accounts/for-users.ts';
import { accepted, refused, translateFor } from '../http/envelope.ts';
import type { Platform } from '../platform.ts';
import { localizedText } from '../texts/localized-text.ts';

const TEXTS = {
  notPossible: localizedText(
    'Tiket trenutno ne može da se isplati.',
    'This ticket cannot be cashed out at the moment.',
    'Тикетот моментално не може да се исплати.',
    'Tiket se trenutno ne može isplatiti.',
  ),
  alreadyRequested: localizedText(
    'Isplata ovog tiketa je već u toku.',
    'This ticket is already being cashed out.',
    'Исплатата на овој тикет е веќе во тек.',
  ),
  paidOut: localizedText('Tiket je isplaćen.', 'Your ticket has been cashed out.', 'Тикетот е исплатен.'),
  tooLate: localizedText('Ponuda više ne važi.', 'The offer has expired.', 'Понудата повеќе не важи.'),
  offerRejected: localizedText(
    'Ponuda je odbijena, tiket i dalje važi.',
    'You have refused the offer. Your ticket stays valid.',
    'Понудата е одбиена, тикетот и понатаму важи.',
  ),
};

/** Routes for cashing out open tickets. */
export function registerCashOuts({ vudo, sessions, tickets, cashOuts, cashOutScenarios }: Platform): void {
  vudo.post(
    '/ticket/submitPrePayoutRequest.json',
    forUsers(sessions, (account, exchange) => {
      const { tuuid = '', requestUuid = '', token = null } = Object.fromEntries(exchange.form());
      const ticket = tickets.ownedBy(account, tuuid);
      const isRequested = ticket && cashOuts.isRequested(ticket);
      const decision =
        ticket &&
        requestUuid &&
        cashOuts.requestCashOut(ticket, requestUuid, token, cashOutScenarios.next()?.action);
      if (!decision)
        return refused(translateFor(exchange, isRequested ? TEXTS.alreadyRequested : TEXTS.notPossible));
      return decision === 'pay' ? accepted('payout', translateFor(exchange, TEXTS.paidOut)) : accepted();
    }),
  );
  const answer = (path: string, isAccepted: boolean) =>
    vudo.post(
      path,
      forUsers(sessions, (account, exchange) => {
        const uuid = exchange.form().get('uuid') ?? '';
        const isDone = cashOuts.ownerOf(uuid) === account && cashOuts.answer(uuid, isAccepted);
        if (!isDone) return refused(translateFor(exchange, TEXTS.tooLate));
        return accepted(null, translateFor(exchange, isAccepted ? TEXTS.paidOut : TEXTS.offerRejected));
      }),
    );
  answer('/ticket/acceptPrepayment.json', true);
  answer('/ticket/rejectPrepayment.json', false);
  // Tickets of an account are paid out automatically.
  vudo.post(
    '/ticket/payOutTicket.json',
    forUsers(sessions, (_, exchange) => refused(translateFor(exchange, TEXTS.notPossible))),
  );
}
