/** A message of the push channel. Its header `COMMAND` determines which handler gets it. */
export interface PushFrame {
  readonly headers: Readonly<Record<string, string>>;
  readonly body: string;
}

/** Bodies are compressed unless the header `ZIP` says otherwise. */
export function isCompressed({ headers }: PushFrame): boolean {
  return (headers['ZIP'] ?? 'T') === 'T';
}
