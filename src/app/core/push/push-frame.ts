/** A message of the push channel; its header `COMMAND` names whom it is for. */
export interface PushFrame {
  readonly headers: Readonly<Record<string, string>>;
  readonly body: string;
}

/** Bodies travel compressed unless the frame says otherwise. */
export function isCompressed({ headers }: PushFrame): boolean {
  return (headers['ZIP'] ?? 'T') === 'T';
}
