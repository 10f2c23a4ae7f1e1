/** What the partner's widget says of its area for pictures. */
export interface StreamMessage {
  /** The match that the widget shows, as the provider of trackers knows it. */
  readonly gameId?: string;
  readonly streamClosed: boolean;
}

/** Null when the message makes no sense. */
export function readStreamMessage(detail: unknown): StreamMessage | null {
  if (typeof detail !== 'object' || !detail) return null;
  const { gameId, streamClosed } = detail as Partial<Record<keyof StreamMessage, unknown>>;
  if (streamClosed === true) return { streamClosed };
  const isMatch = typeof gameId === 'string' || typeof gameId === 'number';
  return isMatch ? { gameId: String(gameId), streamClosed: false } : null;
}
