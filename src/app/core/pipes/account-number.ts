/** Bank, account and control number; what is too short to hold all three stays as it is. */
export function dashedAccountNumber(digits: string): string {
  if (digits.length < 5) return digits;
  return `${digits.slice(0, 3)}-${digits.slice(3, -2).replace(/^0+/, '')}-${digits.slice(-2)}`;
}
