/** The text for each response of the community, and whether the alert has a button that opens the community. */
export const COMMUNITY_OUTCOMES = {
  success: ['share.ticket.successfull.message', true],
  failed: ['share.ticket.error.message', false],
  known: ['share.ticket.exist.in.pool.error.message', true],
  first: ['share.ticket.first.time.in.pool.error.message', true],
} as const;

export type CommunityOutcome = keyof typeof COMMUNITY_OUTCOMES;

const REFUSALS: Readonly<Record<number, CommunityOutcome>> = {
  101: 'failed',
  102: 'failed',
  103: 'failed',
  104: 'failed',
  105: 'failed',
  1002: 'known',
  1003: 'first',
};

/**
 * Returns the outcome of a refusal: a number, or an object with this number as `error`. `null` if the number is
 * unknown.
 */
export function refusalOf(body: unknown): CommunityOutcome | null {
  const code = typeof body === 'object' ? (body as { error?: unknown } | null)?.error : body;
  return REFUSALS[Number(code)] ?? null;
}
