/**
 * Returns whether the number starts with the country code, has only digits after it, and is 10 to 20 characters
 * long.
 */
export function isPhoneNumber(number: string, countryCode: string): boolean {
  const hasValidLength = number.length >= 10 && number.length <= 20;
  return (
    hasValidLength && number.startsWith(countryCode) && /^\d{7,17}$/.test(number.slice(countryCode.length))
  );
}
