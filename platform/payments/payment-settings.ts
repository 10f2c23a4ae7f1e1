import { randomBytes } from 'node:crypto';
import type { EditionCode } from '../editions/edition.ts';
import { EXTERNAL_PATH } from '../third-party/third-party-settings.ts';
import { externalPageUrl } from '../toolbar/menu-settings.ts';

interface PaymentMethods {
  /** Server parameters that enable the payment methods. */
  readonly switches: readonly string[];
  readonly cards: readonly ('dina' | 'mastercard' | 'visa')[];
  /** Payment providers with a link to their site. */
  readonly providers: readonly string[];
  readonly instanceParameters?: Readonly<Record<string, string>>;
  readonly serverParameters?: Readonly<Record<string, readonly [type: string, value: unknown]>>;
}

/** Available in all editions. */
const COMMON_SWITCHES = [
  'VUDO_ENABLE_PAYMENT_BY_ACCOUNT',
  'VUDO_VOUCHER_ENABLE',
  'VUDO_TRANSFER_ENABLE',
  'VUDO_ENABLE_PAYOUT_BETTING_SHOP',
  'VUDO_WITHDRAWAL_BANK_REQUEST_ALLOWED',
];
const SUPPORT = 'pomoc@korvan.example';
const PHONE_WALLET = ['VUDO_ENABLE_MPAY_DEPOSIT', 'VUDO_ENABLE_MPAY_WITHDRAWAL'];

/** Clients use this key to encrypt card data for the platform. It changes at every start. */
const MOTO_KEY = randomBytes(32).toString('base64');

const PAYMENT_METHODS: Record<EditionCode, PaymentMethods> = {
  korrs: {
    switches: [
      'VUDO_ASOFT_IPG_ENABLE',
      'VUDO_ENABLE_SPINE_PAY',
      'ENABLE_MOBILE_QR_DEPOSIT_PAYIN',
      'VUDO_ENABLE_AIRCASH',
      'VUDO_ENABLE_TIZI',
      ...PHONE_WALLET,
    ],
    cards: ['visa', 'mastercard', 'dina'],
    providers: ['tenfore', 'payspot', 'novaBanka'],
    serverParameters: { CHECKING_ACCOUNT_FORMAT: ['S', 'SRB'] },
    instanceParameters: {
      asoftMotoPaymentEnable: 'true',
      asoftCardBrandsForDisplayInPayin: 'dinacard:DinaCard#visa:Visa#mastercard:Mastercard',
      'externalLinks.asoftHelpPage': externalPageUrl('deposits'),
    },
  },
  korme: {
    switches: ['VUDO_ENABLE_ALLSECURE', 'VUDO_ENABLE_VISA_PAYMENTS', ...PHONE_WALLET],
    cards: ['visa', 'mastercard'],
    providers: ['allSecure'],
    instanceParameters: {
      'allSecure.paymentJsScript': `${EXTERNAL_PATH}/cards/all-secure/payment.js`,
      'allSecure.publicIntegrationKey': 'integration-key',
      'externalLinks.allSecurePaymentGeneralConditions': externalPageUrl('terms'),
    },
  },
  korba: {
    switches: [
      'VUDO_ENABLE_MONRI',
      'VUDO_ENABLE_MONRI_FOR_SAVING_CARDS',
      'VUDO_ENABLE_KLIKER',
      'VUDO_ENABLE_XBON',
      'VUDO_ENABLE_AVOUCER',
      'VUDO_ENABLE_TCASH',
      'ENABLE_SECRET_QUESTION_FOR_WITHDRAWAL',
    ],
    cards: ['visa', 'mastercard'],
    providers: ['monri'],
    instanceParameters: {
      monriComponentsScriptUrl: `${EXTERNAL_PATH}/cards/components.js`,
      monriComponentsAuthToken: 'korvan',
      monriFormUrl: `${EXTERNAL_PATH}/cards/form`,
      monriTokenizeCards: 'visa,mastercard',
      showMonriComponentsForm: 'true',
      'monri.termsAndConditions': externalPageUrl('card-terms'),
      'externalLinks.monriHelpPage': externalPageUrl('card-help'),
      merchant_name: 'Korvan d.o.o., Sarajevo',
      merchant_pib: '4000000000000',
      merchant_address: 'Ulica lipa 3;71000 Sarajevo',
      enableCardPromoCode: 'true',
    },
  },
  kormk: {
    switches: [
      'VUDO_ENABLE_ALTAPAY_PAYMENT',
      'VUDO_ENABLE_CARD_PAYMENT',
      'VUDO_ENABLE_GENERATE_TAN',
      'VUDO_ENABLE_ACKRILA_WITHDRAWAL',
      'VUDO_WITHDRAWAL_FROM_OTHER_LOCATION',
    ],
    cards: ['visa', 'mastercard'],
    providers: ['altaPay'],
    instanceParameters: { payment_url: `${EXTERNAL_PATH}/cards/hosted-page` },
  },
};

/** Pages of the card brands about themselves and about secure payments. */
const CARD_SITES = {
  'cardSites.dina': 'dina',
  'cardSites.mastercard': 'mastercard',
  'cardSites.mastercardSecure': 'mastercard',
  'cardSites.visaSecure': 'visa',
  'cardSites.visaVerified': 'visa',
} as const;

/** Payment methods of the editions, with links to their providers. Amounts are multiples of the lowest stake. */
export function paymentSettings(editions: readonly EditionCode[], lowestStake: number) {
  const methods = editions.map((edition) => PAYMENT_METHODS[edition]);
  const cards = new Set(methods.flatMap((method) => method.cards));
  const switches = [...COMMON_SWITCHES, ...methods.flatMap((method) => method.switches)];
  const providers = methods.flatMap((method) => method.providers);
  const steps = [10, 25, 50, 100, 250].map((step) => step * lowestStake).join(', ');
  return {
    properties: { asoftMotoPrivateKey: MOTO_KEY },
    instanceParameters: {
      ...Object.assign({}, ...methods.map((method) => method.instanceParameters)),
      ...Object.fromEntries(
        providers.map((name) => [`paymentSites.${name}`, externalPageUrl('payment-provider')]),
      ),
      ...Object.fromEntries(Object.entries(CARD_SITES).map(([site, page]) => [site, externalPageUrl(page)])),
      'externalLinks.paymentGeneralConditions': externalPageUrl('card-terms'),
      'externalLinks.email': SUPPORT,
      'externalLinks.mpayHelpPayin': externalPageUrl('deposits'),
      'externalLinks.mpayHelpPayout': externalPageUrl('withdrawals'),
      'externalLinks.payinBankAccount': '/info/bank-account.html',
      'externalLinks.spinePayGeneralConditions': externalPageUrl('terms'),
      'aircash.termsAndConditions': externalPageUrl('terms'),
      aVoucherToken: `55#${5 * lowestStake}#${5000 * lowestStake}#${externalPageUrl('voucher-places')}`,
      increseAmountQrDepositPayin: steps,
      klikerPlaceUrl: externalPageUrl('voucher-places'),
      tcashBaseUrl: `${EXTERNAL_PATH}/t-cash/$tcashWalletId/`,
      tcashWalletId: 'korvan',
      tiziDescription: `${externalPageUrl('deposits')}?lang=`,
      xBonPlaceUrl: externalPageUrl('voucher-places'),
      support_mail: SUPPORT,
      cardBrandTokens: [...cards].map((card) => `${card};card;${externalPageUrl(card)}`).join('#'),
    },
    serverParameters: {
      ...Object.fromEntries(switches.map((name) => [name, ['B', true] as const])),
      TIZI_ALLOWED_COUNTRIES: ['S', 'RS#ME#BA'],
      VUDO_MIN_EMS_REQUEST_AMOUNT: ['F', 5 * lowestStake],
      VUDO_MAX_EMS_REQUEST_AMOUNT: ['F', 5000 * lowestStake],
      VUDO_INCREASE_DEPOSIT_PAYIN: ['S', steps],
      VUDO_ALLSECURE_MIN_DEPOSIT_AMOUNT: ['F', 5 * lowestStake],
      VUDO_ALLSECURE_MAX_DEPOSIT_AMOUNT: ['F', 5000 * lowestStake],
      VUDO_MIN_MPAY_DEPOSIT_AMOUNT: ['F', 5 * lowestStake],
      VUDO_MAX_MPAY_DEPOSIT_AMOUNT: ['F', 5000 * lowestStake],
      VUDO_SPINEPAY_MIN_AMOUNT: ['F', 5 * lowestStake],
      VUDO_SPINEPAY_MAX_AMOUNT: ['F', 5000 * lowestStake],
      MIN_AMOUNT_MOBILE_QR_DEPOSIT_PAYIN: ['F', 5 * lowestStake],
      MAX_AMOUNT_MOBILE_QR_DEPOSIT_PAYIN: ['F', 2500 * lowestStake],
      VUDO_TRANSFER_CONFIRM_TIME: ['I', 3],
      VUDO_WITHDRAWAL_BANK_MIN_REQUEST_AMMOUNT: ['F', 10 * lowestStake],
      VUDO_WITHDRAWAL_BANK_MAX_REQUEST_AMMOUNT: ['F', 5000 * lowestStake],
      VUDO_ACKRILA_MIN_WITHDRAWAL_AMOUNT: ['F', 10 * lowestStake],
      VUDO_ACKRILA_MAX_WITHDRAWAL_AMOUNT: ['F', 5000 * lowestStake],
      VUDO_MAX_BANK_ACCOUNT_NUMBER: ['I', 3],
      VALID_BANK_ID_CODES: ['S', 'Prva banka;265#Druga banka;160#Treća banka;999'],
      ...Object.assign({}, ...methods.map((method) => method.serverParameters)),
    } as const,
  };
}
