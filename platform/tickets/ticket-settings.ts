/*
 * Builds the ticket settings that differ by edition and by currency level. Nearly all amounts are
 * multiples of `lowestStake`, so one argument scales the limits together. Settings for single
 * editions and for the community are spread in under a condition, and a false condition adds no
 * keys.
 */
import type { EditionCode } from '../editions/edition.ts';
import { EXTERNAL_PATH } from '../third-party/third-party-settings.ts';

/**
 * Added for one edition only; in the others these keys are absent, not zero.
 */
const WIN_TAX = {
  BET_TAXRATE: ['F', 15],
  BET_TAX_TYPE: ['S', 'MK2'],
  BET_MAX_NEOPOREZIVI_DOBITAK: ['F', 0],
} as const;

/** Limits and settings for tickets by edition. */
export function ticketSettings(edition: EditionCode, lowestStake: number, isShowcase: boolean) {
  // Controls keys in both groups below, so the links and the minimum stake and odd for the
  // community appear together or not at all.
  const hasCommunity = edition === 'korba' || isShowcase;
  // A lowest stake of 20 gives 20, 50, 100, 200 and so on up to 10000. The third is also the
  // default stake, which is five times the lowest.
  const quickStakes = [1, 2.5, 5, 10, 25, 50, 100, 250, 500].map((factor) => factor * lowestStake);
  // The limits for live and risky wins are a half and a tenth of this one. With a lowest stake of
  // 20 they are 10000000, 5000000 and 1000000, and the text for the risk levels repeats the same
  // three numbers.
  const highestWin = 500_000 * lowestStake;
  const highestLiveWin = 250_000 * lowestStake;
  const highestRiskyWin = 50_000 * lowestStake;
  // Instance parameters are all strings, even numbers and switches. Server parameters are pairs of
  // a type letter and a value, so a new entry needs the letter that fits its value.
  return {
    instanceParameters: {
      draftTicketsCount: '3',
      ticketMaxOddUpdateEnabled: 'true',
      showPrePayout: 'true',
      useTicketHistory: 'true',
      useTransactionHistory: String(edition !== 'korme'),
      numberOfMonthsInFilter: '13',
      enableBarcodeExpressTicket: 'true',
      facebookShareUrl: `${EXTERNAL_PATH}/share/facebook?link=`,
      twitterShareUrl: `${EXTERNAL_PATH}/share/twitter?link=`,
      luckySixTicketDetailsUrl: `${EXTERNAL_PATH}/draws/tickets/`,
      luckySixBetDetailsUrl: `${EXTERNAL_PATH}/draws/rounds?event=`,
      ...(hasCommunity && {
        enableTicketVelora: 'true',
        ticketVeloraSharingUrl: `${EXTERNAL_PATH}/community/tickets`,
        ticketVeloraSocialUrl: `${EXTERNAL_PATH}/community`,
        vudo2ResultsNotificationEnabled: 'true',
      }),
    },
    serverParameters: {
      BET_MINIMALNA_UPLATA: ['F', lowestStake],
      BET_MAKSIMALNA_UPLATA: ['F', 5000 * lowestStake],
      VUDO_DEFAULT_PAYIN: ['F', 5 * lowestStake],
      VUDO_INCREASE_PAYIN: ['S', quickStakes.join(', ')],
      BET_MAX_BROJ_UTAKMICA: ['I', 40],
      BET_MAX_BROJ_KOMBINACIJA: ['I', 10_000],
      BET_MAKSIMALNA_ISPLATA: ['F', highestWin],
      BET_LIVE_MAX_ISPLATA: ['F', highestLiveWin],
      BET_MAX_PAYOUT_PER_RISK_LEVEL: ['S', `1;${highestWin}#2;${highestLiveWin}#3;${highestRiskyWin}`],
      BONUS_SCHEME: ['S', 'P'],
      BONUS_PARAMETERS: ['S', '10#1#0#2#0#3#0#4#3#5#5#6#7#7#10#8#13#9#16#10#20'],
      BONUS_HAPPY_HOUR: ['S', '0#0;18;20;10'],
      BET_MINIMALNA_KVOTA_ZA_BONUS: ['F', 1.3],
      BET_LIVE_HAS_BONUS: ['B', false],
      BET_AUTO_ACCEPT_ODDS_CONFIG: ['I', 0],
      BET_AUTHORIZATION_TIMEOUT: ['I', 30],
      VUDO_AUTH_CHANGED_TICKET_IUSER_DURATION: ['I', 1],
      VUDO_AUTH_CHANGED_LIVE_TICKET_IUSER_DURATION: ['I', 30],
      B_USE_AUTOMATIC_PREPAYMENT: ['I', 1],
      B_PREPAYMENT_MIN_AUTHORIZATION_AMOUNT: ['F', 500 * lowestStake],
      ...(edition === 'kormk' && WIN_TAX),
      ...(edition === 'korba' && {
        RAS_QR_CODE_URL: ['S', 'https://records.example/'] as const,
        CONDITION_FOR_BONUS_TURNOVER: ['S', '1;1.80;50#3;1.50;75#4;1.30;100'] as const,
      }),
      ...(hasCommunity && {
        VUDO_TIKET_VELORA_MIN_PAYIN: ['F', 5 * lowestStake] as const,
        VUDO_TIKET_VELORA_MIN_QUOTA: ['F', 2] as const,
      }),
    },
  } as const;
}
