import type { WithdrawalRequest } from '../../account/user/withdrawal';

/** A place of the outside network that pays out in cash; what else the platform says of it goes back to it unread. */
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

/** Where a request is paid out; null for one that is paid elsewhere, or doesn't say where. */
export function cashPointOf(request: WithdrawalRequest | null | undefined): AckrilaLocation | null {
  if (request?.depositAccount !== 'ACKRILA' || !request.additionalInfo) return null;
  try {
    return JSON.parse(request.additionalInfo)?.location ?? null;
  } catch {
    return null;
  }
}
