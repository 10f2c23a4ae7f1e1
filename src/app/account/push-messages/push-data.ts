import { isFullWebAddress } from '../../core/device/address-scheme';
import { escapeHtml } from '../../core/overlays/escape-html';

/** Data of a push message. All values are strings. */
export interface PushData {
  readonly notificationType?: 'MATCH_RESULTS' | 'BET' | 'PAYOUT' | 'MARKETING';
  /** For match results: "URL" if the message only has a link, otherwise the side that scored. */
  readonly changeType?: string;
  readonly link?: string;
  readonly view?: string;
  readonly matchCode?: string;
  readonly matchInfo?: string;
  readonly h?: string;
  readonly a?: string;
  readonly endedPhase?: string;
  readonly scoreType?: string;
  readonly title?: string;
  readonly body?: string;
  readonly ticketUuid?: string;
  readonly userUuid?: string;
  /** On iOS, the texts of a marketing message are in here. */
  readonly aps?: { readonly alert?: { readonly title?: string; readonly body?: string } };
}

export type PushLink = { readonly view: 'modal' | 'browser' | 'app'; readonly address: string };

/**
 * Returns the link of a message if it may be opened: http(s) for external pages, a plain path for pages of the
 * app.
 */
export function pushLink({ link, view = 'modal' }: PushData): PushLink | null {
  if (!link) return null;
  if (view === 'app') return /^\/(?![/\\])/.test(link) ? { view, address: link } : null;
  if (view !== 'modal' && view !== 'browser') return null;
  return isFullWebAddress(link) ? { view, address: link } : null;
}

export function marketingToast({ title, body, aps }: PushData, isIos: boolean): string {
  const texts = isIos ? aps?.alert : { title, body };
  return lines(small(texts?.title), escapeHtml(texts?.body));
}

/** Returns HTML in which the score of the side that has just scored is bold. */
export function resultToast(data: PushData): string {
  const gap = '\u00a0\u00a0\u00a0';
  if (data.scoreType) return lines(small(data.matchCode), escapeHtml(data.title), escapeHtml(data.body));
  const phase = data.endedPhase ? `${gap}${data.endedPhase}` : '';
  const score = (value: string | undefined, scored: boolean) =>
    scored ? `<b>${escapeHtml(value)}</b>` : escapeHtml(value);
  const home = score(data.h, data.changeType === 'RESULT_HOME');
  const away = score(data.a, data.changeType === 'RESULT_AWAY');
  return lines(
    small(`${data.matchCode ?? ''}${phase}`),
    `${escapeHtml(data.matchInfo)}${gap}${home} : ${away}`,
  );
}

function small(text: string | undefined): string {
  return `<small>${escapeHtml(text)}</small>`;
}

function lines(...texts: readonly string[]): string {
  return texts.join('<br>');
}
