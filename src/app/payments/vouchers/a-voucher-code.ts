/** What the operator tells of these vouchers, in one text. */
export interface AVoucherInfo {
  /** With it every code begins. */
  readonly aVoucherId: string | null;
  readonly minDepozitValue: string | null;
  readonly maxDepozitValue: string | null;
  /** The page of the places where one pays in. */
  readonly aVoucherLink: string | null;
}

export function getAVoucherInfo(aVoucherToken: string | null | undefined): AVoucherInfo {
  const fields = (aVoucherToken ?? '').split('#').map((field) => field || null);
  const [aVoucherId = null, minDepozitValue = null, maxDepozitValue = null, aVoucherLink = null] = fields;
  return { aVoucherId, minDepozitValue, maxDepozitValue, aVoucherLink };
}

/** The user's own code: the last digit checks those of his account. */
export function aVoucherCode(aVoucherId: string, userCode: string): string {
  const sum = [...userCode].reduce((total, digit) => total + Number(digit), 0);
  return `${aVoucherId}${userCode.padStart(7, '0')}${sum % 10}`;
}
