import type { ClientSecret } from './monri-payment-service';

/** In this order the operator lists what is told in place of the user's own data. */
const MASKED = ['address', 'zip', 'city', 'country', 'phone', 'email'] as const;

/** The gateway takes no empty field. */
const NOTHING = '11000';

/** What the gateway is told of a payment; with a mask ("address#zip#…") less of who pays. */
export function transactionParams(
  { clientSecret: _, ...told }: ClientSecret,
  mask: string | null | undefined,
  userCode: string | undefined,
): Readonly<Record<string, unknown>> {
  const pieces = (mask ?? '').split('#');
  const masked = MASKED.map((name, i) => [name, pieces[i]] as const).filter(([, piece]) => piece);
  const fullName = mask && userCode ? { fullName: userCode } : {};
  const all = { ...told, ...Object.fromEntries(masked), ...fullName };
  return Object.fromEntries(Object.entries(all).map(([name, value]) => [name, value ?? NOTHING]));
}
