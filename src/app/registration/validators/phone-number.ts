/** A number begins with what all of the operator's country begin with, and has 10 to 20 signs. */
export function isPhoneNumber(number: string, countryCode: string): boolean {
  const isLong = number.length >= 10 && number.length <= 20;
  return isLong && number.startsWith(countryCode) && /^\d{7,17}$/.test(number.slice(countryCode.length));
}
