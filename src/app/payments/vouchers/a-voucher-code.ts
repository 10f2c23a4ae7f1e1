/** The operator's settings for these vouchers, which come as one text. */
export interface AVoucherInfo {
  /** Prefix of every code. */
  readonly aVoucherId: string | null;
  readonly minDepozitValue: string | null;
  readonly maxDepozitValue: string | null;
  /** Page with the places where users can deposit money. */
  readonly aVoucherLink: string | null;
}

export function getAVoucherInfo(aVoucherToken: string | null | undefined): AVoucherInfo {
  const fields = (aVoucherToken ?? '').split('#').map((field) => field || null);
  const [aVoucherId = null, minDepozitValue = null, maxDepozitValue = null, aVoucherLink = null] = fields;
  return { aVoucherId, minDepozitValue, maxDepozitValue, aVoucherLink };
}

/** Returns the user's own code. Its last digit is a checksum of their account code. */
export function aVoucherCode(aVoucherId: string, userCode: string): string {
  const sum = [...userCode].reduce((total, digit) => total + Number(digit), 0);
  return `${aVoucherId}${userCode.padStart(7, '0')}${sum % 10}`;
}
