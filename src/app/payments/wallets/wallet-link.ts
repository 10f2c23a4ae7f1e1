import type { IUserInfo } from '../../core/user/user-info';

interface WalletSettings {
  readonly isOn: boolean;
  /** Has a place for the operator's wallet. */
  readonly address: string | null | undefined;
  readonly walletId: string | null | undefined;
}

/** Where a user pays in from his wallet; nowhere before his registration is finished. */
export function walletLink(
  user: IUserInfo | null | undefined,
  { isOn, address, walletId }: WalletSettings,
): string | null {
  if (!isOn || !address || !walletId || !user?.code || user.registrationStatus != null) return null;
  return address.replace('$tcashWalletId', () => walletId) + user.code;
}
