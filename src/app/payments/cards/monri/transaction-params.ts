import type { ClientSecret } from './monri-payment-service';

/** Order of the values in the operator's mask, which replace the user's own data. */
const MASKED = ['address', 'zip', 'city', 'country', 'phone', 'email'] as const;

/** Sent for empty fields, which the gateway rejects. */
const EMPTY_VALUE = '11000';

/** Returns the payment data for the gateway. A mask ("address#zip#…") replaces the user's own data. */
export function transactionParams(
  { clientSecret: _, ...paymentData }: ClientSecret,
  mask: string | null | undefined,
  userCode: string | undefined,
): Readonly<Record<string, unknown>> {
  const values = (mask ?? '').split('#');
  const masked = MASKED.map((name, i) => [name, values[i]] as const).filter(([, value]) => value);
  const fullName = mask && userCode ? { fullName: userCode } : {};
  const all = { ...paymentData, ...Object.fromEntries(masked), ...fullName };
  return Object.fromEntries(Object.entries(all).map(([name, value]) => [name, value ?? EMPTY_VALUE]));
}
