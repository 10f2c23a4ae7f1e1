import { type Exchange, type Handler } from '../http/router.ts';
import type { Platform } from '../platform.ts';
import { translate, localizedText } from '../texts/localized-text.ts';
import type { PayInScenario } from './pay-in-scenario.ts';
import { REFUSALS, type Refusal, messageOf } from './refusals.ts';
import { type Slip, betBuilderSlipOf, slipOf } from './slip.ts';
import { type Ticket, matchesOf } from './ticket.ts';
import { recordOf } from './ticket-record.ts';

const BET_PLACED = localizedText(
  'Tiket je uspešno uplaćen. Srećno!',
  'Your bet has been placed. Good luck!',
  'Тикетот е успешно уплатен. Со среќа!',
  'Tiket je uspješno uplaćen. Sretno!',
);

/** Routes for placing bets, and for saving slips that will be paid in a shop. */
export function registerPayIn(platform: Platform): void {
  const { vudo, sessions, tickets, payIns, payInScenarios } = platform;

  vudo.post(
    '/saveTicketForUser.json',
    withScenario((exchange, scenario) => {
      const form = exchange.form();
      const account = sessions.accountOf(exchange);
      const betBuilderText = form.get('bbt') ?? form.get('bgm');
      const slip = betBuilderText ? betBuilderSlipOf(betBuilderText) : slipOf(form.get('tjson'));
      if (!account) return refusedSlip(REFUSALS.loggedOut(), exchange);
      if (!slip) return refusedSlip(REFUSALS.unreadable(), exchange);
      const options = { isFreeBet: form.get('freeBet') === 'true', acceptsChanges: form.get('c') === 'true' };
      return responseFor(payIns.payIn(account, slip, options, scenario?.operator), exchange);
    }),
  );
  vudo.post(
    '/saveTicketAsyncBet.json',
    withScenario((exchange) => {
      const slip = slipOf(exchange.form().get('tjson'));
      if (!slip) return refusedSlip(REFUSALS.unreadable(), exchange);
      return responseFor(tickets.saveExpressTicket(slip, sessions.accountOf(exchange)), exchange);
    }),
  );

  /** Lets tests change the answer: refused, late, missing, or cut off before or after the bet is placed. */
  function withScenario(handle: (exchange: Exchange, scenario?: PayInScenario) => unknown): Handler {
    return async (exchange) => {
      const scenario = payInScenarios.next();
      if (scenario?.drop === 'before') return void exchange.response.destroy();
      const answer = scenario?.refusal
        ? refusedSlip(scriptedRefusal(scenario.refusal, slipOf(exchange.form().get('tjson'))), exchange)
        : handle(exchange, scenario);
      if (scenario?.delay) await new Promise((resolve) => setTimeout(resolve, scenario.delay));
      if (scenario?.drop === 'after') return void exchange.response.destroy();
      return scenario?.isSilent ? undefined : answer;
    };
  }

  function responseFor(outcome: Ticket | Refusal, exchange: Exchange) {
    if ('messageCode' in outcome) return refusedSlip(outcome, exchange);
    const { state, code, terms } = outcome;
    if (state === 'refused') return refusedSlip(REFUSALS.byOperator(), exchange);
    const language = languageOf(exchange);
    const isExpress = outcome.paidFrom === 'shop';
    const kickOff = Math.min(...matchesOf(terms).map(({ match }) => match.kickOff));
    return {
      payInResponse: state === 'waiting' || state === 'proposed' ? 'AUTHORIZATION_REQUIRED' : 'ACCEPTED',
      message: isExpress ? `${code}#${translate(BET_PLACED, language)}` : translate(BET_PLACED, language),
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

function scriptedRefusal(wanted: NonNullable<PayInScenario['refusal']>, slip: Slip | null): Refusal {
  const { messageCode, message, messageParams, isOnMatch } = wanted;
  const code = slip?.systems[0]!.matches[0]!.code ?? 0;
  const known = Object.values(REFUSALS).find((refusal) => refusal.messageCode === messageCode);
  const createRefusal = known ?? REFUSALS.byOperator;
  const params = messageParams ?? [1, code, 1.5, 1.6, 1];
  const refusal: Refusal = {
    ...createRefusal(...params),
    messageCode,
    ...(message && { text: localizedText(message, message, message) }),
  };
  return isOnMatch ? { ...refusal, byMatch: new Map([[code, [refusal]]]) } : refusal;
}

const languageOf = ({ query }: Exchange) => query.get('locale') ?? '';
