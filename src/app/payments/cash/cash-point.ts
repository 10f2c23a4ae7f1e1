import type { WithdrawalRequest } from '../../account/user/withdrawal';

/** A partner's cash point. Its other fields are sent back to the platform unchanged. */
export interface AckrilaLocation {
  readonly [more: string]: unknown;
  readonly id: string;
  readonly name: string;
  readonly address: string;
  readonly city: string;
}

export function cashPointLabel({ name, address, city }: AckrilaLocation): string {
  return [name, address, city].filter(Boolean).join(', ');
}

/** Returns the cash point of a request, or `null` if the request is paid out elsewhere or doesn't name one. */
export function cashPointOf(request: WithdrawalRequest | null | undefined): AckrilaLocation | null {
  if (request?.depositAccount !== 'ACKRILA' || !request.additionalInfo) return null;
  try {
    return JSON.parse(request.additionalInfo)?.location ?? null;
  } catch {
    return null;
  }
}
