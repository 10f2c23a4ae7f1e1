/** Formats as bank, account and control number: 160-123456-78. A number that is too short stays unchanged. */
export function dashedAccountNumber(digits: string): string {
  if (digits.length < 5) return digits;
  return `${digits.slice(0, 3)}-${digits.slice(3, -2).replace(/^0+/, '')}-${digits.slice(-2)}`;
}
