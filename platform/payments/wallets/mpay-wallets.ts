import { namesOf } from '../../texts/names.ts';

export const NO_WALLET = namesOf(
  'Za ovaj broj telefona ne postoji novčanik.',
  'There is no wallet for this phone number.',
  'За овој телефонски број не постои паричник.',
);

/** Everybody whose number can be called has one. */
export function isWallet(phoneNumber: unknown): boolean {
  return /^\+?\d{8,15}$/.test(String(phoneNumber));
}
