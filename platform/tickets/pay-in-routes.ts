import { type Exchange, type Handler } from '../http/router.ts';
import type { Platform } from '../platform.ts';
import { nameIn, namesOf } from '../texts/names.ts';
import type { PayInScene } from './pay-in-scene.ts';
import { REFUSALS, type Refusal, messageOf } from './refusals.ts';
import { type Slip, betBuilderSlipOf, slipOf } from './slip.ts';
import { type Ticket, matchesOf } from './ticket.ts';
import { recordOf } from './ticket-record.ts';

const TAKEN = namesOf(
  'Tiket je uspešno uplaćen. Srećno!',
  'Your bet is placed. Good luck!',
  'Тикетот е успешно уплатен. Со среќа!',
  'Tiket je uspješno uplaćen. Sretno!',
);

/** Routes for placing bets, and for saving slips that will be paid in a shop. */
export function registerPayIn(platform: Platform): void {
  const { vudo, sessions, tickets, payInDesk, payInScript } = platform;

  vudo.post(
    '/saveTicketForUser.json',
    staged((exchange, scene) => {
      const form = exchange.form();
      const account = sessions.accountOf(exchange);
      const built = form.get('bbt') ?? form.get('bgm');
      const slip = built ? betBuilderSlipOf(built) : slipOf(form.get('tjson'));
      if (!account) return refusedSlip(REFUSALS.loggedOut(), exchange);
      if (!slip) return refusedSlip(REFUSALS.unreadable(), exchange);
      const wish = { isFreeBet: form.get('freeBet') === 'true', acceptsChanges: form.get('c') === 'true' };
      return answerTo(payInDesk.payIn(account, slip, wish, scene?.operator), exchange);
    }),
  );
  vudo.post(
    '/saveTicketAsyncBet.json',
    staged((exchange) => {
      const slip = slipOf(exchange.form().get('tjson'));
      const known = slip && tickets.byUuid(slip.uuid);
      return answerTo(
        known ?? (slip ? tickets.keep(slip, sessions.accountOf(exchange) ?? null) : REFUSALS.unreadable()),
        exchange,
      );
    }),
  );

  /** Lets tests change the answer: refused, late, missing, or cut off before or after the bet is placed. */
  function staged(take: (exchange: Exchange, scene?: PayInScene) => unknown): Handler {
    return async (exchange) => {
      const scene = payInScript.next();
      if (scene?.drop === 'before') return void exchange.response.destroy();
      const answer = scene?.refusal
        ? refusedSlip(scriptedRefusal(scene.refusal, slipOf(exchange.form().get('tjson'))), exchange)
        : take(exchange, scene);
      if (scene?.delay) await new Promise((resolve) => setTimeout(resolve, scene.delay));
      if (scene?.drop === 'after') return void exchange.response.destroy();
      return scene?.isSilent ? undefined : answer;
    };
  }

  function answerTo(outcome: Ticket | Refusal, exchange: Exchange) {
    if ('messageCode' in outcome) return refusedSlip(outcome, exchange);
    const { state, code, terms } = outcome;
    if (state === 'refused') return refusedSlip(REFUSALS.byOperator(), exchange);
    const language = languageOf(exchange);
    const isExpress = outcome.paidFrom === 'shop';
    const kickOff = Math.min(...matchesOf(terms).map(({ match }) => match.kickOff));
    return {
      payInResponse: state === 'waiting' || state === 'proposed' ? 'AUTHORIZATION_REQUIRED' : 'ACCEPTED',
      message: isExpress ? `${code}#${nameIn(TAKEN, language)}` : nameIn(TAKEN, language),
      messageCode: 0,
      // Start of the first match. From it, clients calculate until when the express ticket can be paid.
      messageParams: isExpress ? [String(kickOff)] : [],
      expressTicket: isExpress,
      ticket: recordOf(outcome, platform, language),
    };
  }
}

function refusedSlip(refusal: Refusal, exchange: Exchange) {
  const language = languageOf(exchange);
  const byMatch = [...(refusal.byMatch ?? [])].map(([code, faults]) => [
    code,
    faults.map((fault) => messageOf(fault, language)),
  ]);
  return {
    payInResponse: 'REFUSED',
    ...messageOf(refusal, language),
    ...(byMatch.length && { transactionErrorMessages: Object.fromEntries(byMatch) }),
    expressTicket: false,
  };
}

function scriptedRefusal(wanted: NonNullable<PayInScene['refusal']>, slip: Slip | null): Refusal {
  const { messageCode, message, messageParams, isOnMatch } = wanted;
  const code = slip?.systems[0]!.matches[0]!.code ?? 0;
  const usual = Object.values(REFUSALS)
    .map((refusal) => refusal(1, code, 1.5, 1.6, 1))
    .find((refusal) => refusal.messageCode === messageCode);
  const refusal: Refusal = {
    ...(usual ?? REFUSALS.byOperator()),
    messageCode,
    ...(message && { text: namesOf(message, message, message) }),
    ...(messageParams && { params: messageParams }),
  };
  return isOnMatch ? { ...refusal, byMatch: new Map([[code, [refusal]]]) } : refusal;
}

const languageOf = ({ query }: Exchange) => query.get('locale') ?? '';
