import type { EditionCode } from '../editions/edition.ts';
import { EXTERNAL_PATH } from '../third-party/third-party-settings.ts';

/** Document types that prove an address, and those that prove a bank account. */
export const PROOF_DOCUMENTS = {
  ADDRESS: ['UTILITY_BILL', 'BANK_STATEMENT', 'RESIDENCE_CERTIFICATE'],
  BANK_ACCOUNT: ['BANK_STATEMENT', 'BANK_CARD'],
} as const;

/** One edition has no external identity service: its users upload their documents. */
export function identitySettings(edition: EditionCode, isShowcase: boolean) {
  const isOn = edition !== 'korme';
  return {
    instanceParameters: {
      company: 'Korvan',
      'incode.poaEnabledDocuments': PROOF_DOCUMENTS.ADDRESS.join('#'),
      'incode.pobaEnabledDocuments': PROOF_DOCUMENTS.BANK_ACCOUNT.join('#'),
      ...(isOn && {
        'incode.scriptUrl': `${EXTERNAL_PATH}/identity/sdk.js`,
        'incode.apiKey': 'identity-key',
        'incode.apiUrl': `${EXTERNAL_PATH}/identity`,
      }),
    },
    serverParameters: {
      BLINKING_ENABLE: ['B', false],
      BLINKING_VERIFICATION_ENABLE: ['B', isShowcase],
      VUDO_ENABLE_INCODE: ['B', isOn],
      VUDO_ENABLE_INCODE_FACE_LOGIN: ['B', isOn],
      VUDO_TOP_COUNTRIES: ['S', 'RS#ME#BA#MK'],
      PERSONAL_NUMBER_CHECK_COUNTRY_LIST: ['S', 'RS;ME;BA;MK'],
    },
  } as const;
}
