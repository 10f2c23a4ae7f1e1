/** A transaction on the user's account. */
export interface UserTransaction {
  readonly transactionDate: number;
  /** "WT" for a transaction with a game provider. */
  readonly transactionType: string;
  readonly transactionSubType?: string | null;
  /** Direction of the money: "IN" or "OUT". */
  readonly reservationType?: string | null;
  /** Whether the provider has cancelled it. */
  readonly canceled?: boolean | null;
  readonly amount: number;
  readonly ticketUUID?: string | null;
  readonly rasUuid?: string | null;
  readonly provider?: string | null;
  readonly application?: string | null;
  readonly applicationName?: string | null;
  readonly externalTicketId?: string | null;
  /** Sent back unchanged when the provider's ticket is requested. */
  readonly domain?: string | null;
}

type ProviderMap = Readonly<Record<string, string>>;

export interface UserTransactions {
  readonly transactionsWithCount?: {
    readonly transactions?: readonly UserTransaction[] | null;
  } | null;
  readonly transactionFilterForm?: { readonly numOfPages?: number | null } | null;
  /** Type of games by provider code. */
  readonly providerMap?: ProviderMap | null;
  readonly ccy?: string | null;
  /** The fields below are only set if the edition uses the transaction history. */
  readonly hasNext?: boolean | null;
  readonly hasPrevious?: boolean | null;
  readonly startIdNext?: unknown;
  readonly startIdPrevious?: unknown;
}

export function getProviderSubType(
  { provider }: UserTransaction,
  providerMap: ProviderMap | null | undefined,
): string {
  return providerMap?.[provider ?? ''] ?? provider ?? '';
}

export function isIncome({ transactionType, reservationType, canceled }: UserTransaction): boolean {
  return (
    transactionType === 'BON' ||
    transactionType === 'WIN' ||
    reservationType === 'IN' ||
    (transactionType === 'WT' && !!canceled)
  );
}

/** Returns the sign before the amount. A negative amount already has its own. */
export function signOf(transaction: UserTransaction): '' | '+' | '−' {
  if (transaction.amount < 0) return '';
  return isIncome(transaction) ? '+' : '−';
}

/** Returns the caption of a row: its text key, the name to show if there is no such text, and a code. */
export function captionOf(
  transaction: UserTransaction,
  providerMap: ProviderMap | null | undefined,
  groupByProviderSubType: boolean,
) {
  const { transactionType: type, provider, application } = transaction;
  if (type === 'ERR') return null;
  if (type !== 'WT') {
    const isBet = type === 'BET' || type === 'WIN';
    return { key: isBet ? 'l_transaction.type.BET' : 'l_transaction.type.T', name: '', code: type };
  }
  const code = providerCode(transaction);
  if (provider === 'NS7' && !groupByProviderSubType) {
    return { key: `application_${application}`, name: application ?? '', code };
  }
  const name = provider === 'ODDIN' ? provider : getProviderSubType(transaction, providerMap);
  return { key: `provider_${name}`, name, code };
}

function providerCode({ provider, reservationType, transactionSubType }: UserTransaction): string {
  if (provider !== 'PINPOKER') return transactionSubType ?? '';
  return reservationType === 'IN' ? 'IN' : 'OUT';
}
