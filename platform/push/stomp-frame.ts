/** Supported versions of the protocol, newest first. */
export const STOMP_VERSIONS = ['1.2', '1.1', '1.0'] as const;
export type StompVersion = (typeof STOMP_VERSIONS)[number];

export interface StompFrame {
  readonly command: string;
  readonly headers: Readonly<Record<string, string>>;
  readonly body?: string;
}

/** Thrown for a frame that the protocol doesn't allow. The client gets an ERROR frame and is disconnected. */
export class StompError extends Error {}

const ESCAPES: Readonly<Record<string, string>> = { '\\': '\\', n: '\n', c: ':', r: '\r' };
/** These frames are older than the escaping of header values, and never use it. */
const UNESCAPED = ['CONNECT', 'CONNECTED'];

/** Parses one complete frame. Returns `null` for a heart-beat, which consists only of line ends. */
export function parseFrame(text: string, version: StompVersion): StompFrame | null {
  const frame = text.replace(/^[\r\n]+/, '');
  if (!frame) return null;
  const [head, lines = ''] = /^([^]*?)\r?\n\r?\n/.exec(frame) ?? [];
  const end = frame.indexOf('\0', head?.length);
  if (head === undefined || end < 0) throw new StompError('The frame is not complete');

  const [command = '', ...headerLines] = lines.split(/\r?\n/);
  const escaped = version !== '1.0' && !UNESCAPED.includes(command);
  const headers: Record<string, string> = {};
  for (const line of headerLines) {
    const colon = line.indexOf(':');
    if (colon < 1) throw new StompError(`A header of ${command} has no name`);
    const value = line.slice(colon + 1);
    // If a header is repeated, the first one counts.
    headers[line.slice(0, colon)] ??= escaped ? unescape(value) : value;
  }
  return { command, headers, body: frame.slice(head.length, end) };
}

export function writeFrame({ command, headers, body = '' }: StompFrame, version: StompVersion): string {
  const escaped = version !== '1.0' && !UNESCAPED.includes(command);
  const lines = Object.entries(headers).map(([name, value]) => `${name}:${escaped ? escape(value) : value}`);
  return `${[command, ...lines].join('\n')}\n\n${body}\0`;
}

function escape(value: string): string {
  return value.replace(/[\\\n\r:]/g, (found) => {
    const [letter] = Object.entries(ESCAPES).find(([, character]) => character === found)!;
    return `\\${letter}`;
  });
}

function unescape(value: string): string {
  return value.replace(/\\(.?)/g, (_, letter: string) => {
    const character = ESCAPES[letter];
    if (!character) throw new StompError('A header contains an unknown escape');
    return character;
  });
}
