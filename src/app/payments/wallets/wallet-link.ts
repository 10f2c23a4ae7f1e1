import type { IUserInfo } from '../../core/user/user-info';

interface WalletSettings {
  readonly isOn: boolean;
  /** With a placeholder for the operator's wallet id. */
  readonly address: string | null | undefined;
  readonly walletId: string | null | undefined;
}

/**
 * Returns the address for deposits from the user's wallet, or `null` if there is none or the registration is
 * unfinished.
 */
export function walletLink(
  user: IUserInfo | null | undefined,
  { isOn, address, walletId }: WalletSettings,
): string | null {
  if (!isOn || !address || !walletId || !user?.code || user.registrationStatus != null) return null;
  return address.replace('$tcashWalletId', () => walletId) + user.code;
}
