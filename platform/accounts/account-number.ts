/**
 * Returns a bank account number in the banks' format: 3 digits for the bank, 13 for the account, 2 check digits.
 */
export function accountNumber(bank: string, account: number | bigint): string {
  const digits = bank + String(account).padStart(13, '0');
  return digits + checkDigits(digits);
}

export function hasRightCheckDigits(number: string): boolean {
  return checkDigits(number.slice(0, -2)) === number.slice(-2);
}

function checkDigits(digits: string): string {
  return String(98n - (BigInt(`${digits}00`) % 97n)).padStart(2, '0');
}
