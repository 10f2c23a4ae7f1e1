import { localizedText } from '../../texts/localized-text.ts';

export const NO_WALLET = localizedText(
  'Za ovaj broj telefona ne postoji novčanik. Upišite ga sa pozivnim brojem države.',
  'There is no wallet for this phone number. Enter it with its country code.',
  'За овој телефонски број не постои паричник. Впишете го со повикувачкиот број на државата.',
);

/** All phone numbers from the countries of the editions have a wallet. */
export function isWallet(phoneNumber: unknown): boolean {
  return /^(\+|00)?38[1279]\d{8,9}$/.test(String(phoneNumber));
}
