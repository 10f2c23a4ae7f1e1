/** The number of a bank account as banks write it: their own three digits, thirteen of the account, two to check them. */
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
