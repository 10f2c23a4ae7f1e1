/** Message of the partner's widget about its area for streams and trackers. */
export interface StreamMessage {
  /** Id of the selected match at the provider of match trackers. */
  readonly gameId?: string;
  readonly streamClosed: boolean;
}

/** Returns `null` if the message is invalid. */
export function parseStreamMessage(detail: unknown): StreamMessage | null {
  if (typeof detail !== 'object' || !detail) return null;
  const { gameId, streamClosed } = detail as Partial<Record<keyof StreamMessage, unknown>>;
  if (streamClosed === true) return { streamClosed };
  const isMatch = typeof gameId === 'string' || typeof gameId === 'number';
  return isMatch ? { gameId: String(gameId), streamClosed: false } : null;
}
