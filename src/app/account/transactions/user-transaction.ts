/** A movement of the user's money, as the platform tells it. */
export interface UserTransaction {
  readonly transactionDate: number;
  /** "WT" is one with the provider of a game. */
  readonly transactionType: string;
  readonly transactionSubType?: string | null;
  /** Which way the money went. */
  readonly reservationType?: string | null;
  /** The provider has taken it back. */
  readonly canceled?: boolean | null;
  readonly amount: number;
  readonly ticketUUID?: string | null;
  readonly rasUuid?: string | null;
  readonly provider?: string | null;
  readonly application?: string | null;
  readonly applicationName?: string | null;
  readonly externalTicketId?: string | null;
  /** Handed back as it came to whoever asks for the provider's ticket. */
  readonly domain?: string | null;
}

type ProviderMap = Readonly<Record<string, string>>;

export interface UserTransactions {
  readonly transactionsWithCount?: {
    readonly transactions?: readonly UserTransaction[] | null;
  } | null;
  readonly transactionFilterForm?: { readonly numOfPages?: number | null } | null;
  /** The kind of games that each provider has. */
  readonly providerMap?: ProviderMap | null;
  readonly ccy?: string | null;
  /** The rest is only known where the edition keeps a history. */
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

/** What a row says of its transaction: the text that names it, what stands there without one, and a code. */
export function captionOf(
  transaction: UserTransaction,
  providerMap: ProviderMap | null | undefined,
  groupByProviderSubType: boolean,
) {
  const { transactionType: type, transactionSubType, reservationType, provider, application } = transaction;
  if (type === 'ERR') return null;
  if (type !== 'WT') {
    const isBet = type === 'BET' || type === 'WIN';
    return { key: isBet ? 'l_transaction.type.BET' : 'l_transaction.type.T', name: '', code: type };
  }
  const code =
    provider === 'PINPOKER' ? (reservationType === 'IN' ? 'IN' : 'OUT') : (transactionSubType ?? '');
  if (provider === 'NS7' && !groupByProviderSubType) {
    return { key: `application_${application}`, name: application ?? '', code };
  }
  const name = provider === 'ODDIN' ? provider : getProviderSubType(transaction, providerMap);
  return { key: `provider_${name}`, name, code };
}
