import { SPORTRADAR_SPORTS } from './sportradar-sports';
import {
  type MarketingGame,
  type MarketingMatch,
  gamePayload,
  nonEmptyAsStrings,
  matchPayload,
} from '../marketing-payloads';
import { type PartyContext, type ContextWith, onNavigation } from '../party-context';
import { addScript, pageGlobals, removeNodeById, addDataElement, withQuery } from '../page-elements';

const SPORTRADAR_TAGS = [
  'srt_script_reg_start',
  'srt_script_reg_finish',
  'srt_script_login',
  'srt_script_first_deposit',
  'srt_script_deposit',
  'srt_script_bet_placed',
  'srt_script_match',
  'srt_script_match_betslip',
  'srt_script_game_preview',
  'srt_script_game_selected',
];

/** Loads the ad vendor's script for retargeting: ads for matches and games that the visitor has looked at. */
export function loadSportradarTags(context: ContextWith<'id' | 'host'>): void {
  pageGlobals()['srtmCommands'] ??= [];
  const address = withQuery(`${context.host}/dist/tag-manager.js`, { id: context.id });
  addScript(address, { attributes: { 'data-srtmn': 'srtmCommands' } });
  onNavigation(context, removeSportradarTags);
}

export function removeSportradarTags(): void {
  SPORTRADAR_TAGS.forEach(removeNodeById);
}

export function loadSportradarRegistrationStart(): void {
  sendAdEvent('srt_script_reg_start', 'track.user.registration', { action: 'start' });
}

export function loadSportradarRegistrationFinish(_: unknown, userId?: string | null): void {
  if (userId) sendAdEvent('srt_script_reg_finish', 'track.user.registration', { action: 'complete', userId });
}

export function loadSportradarLogin(_: unknown, userId: string): void {
  sendAdEvent('srt_script_login', 'track.user.login', { action: 'complete', userId });
}

export function loadSportradarFirstDeposit(
  _: unknown,
  userId: string,
  transactionId: string,
  amount: number,
  currency: string,
): void {
  const data = { action: 'created', label: 'first_deposit', userId };
  const more = nonEmptyAsStrings({ transactionId, amount, currency });
  sendAdEvent('srt_script_first_deposit', 'track.betting.deposit', { ...data, ...more });
}

export function loadSportradarDeposit(
  _: unknown,
  userId: string,
  transactionId: string,
  amount: number,
  currency: string,
): void {
  const data = { action: 'created', ...nonEmptyAsStrings({ userId, transactionId, amount, currency }) };
  sendAdEvent('srt_script_deposit', 'track.betting.deposit', data);
}

export function loadSportradarBetPlaced(
  context: PartyContext,
  userId: string,
  transactionId: string,
  amount: number,
  currency: string,
  contentIds: readonly (string | number)[],
): void {
  if (!isEnabled(context, 'track.betting.betPlaced')) return;
  const data = { action: 'created', ...nonEmptyAsStrings({ userId, transactionId, amount, currency }) };
  const contents = contentIds?.length ? { contentIds: contentIds.map(String) } : {};
  sendAdEvent('srt_script_bet_placed', 'track.betting.betPlaced', { ...data, ...contents });
}

export function loadSportradarMatchPage(context: PartyContext, match: MarketingMatch | null): void {
  sendMatchEvent(context, 'srt_script_match', 'srt.retargeting', match);
}

/**
 * The settings of this event and of a selected casino game are swapped. The vendor's configuration expects it.
 */
export function loadSportradarMatchBetSlip(context: PartyContext, match: MarketingMatch | null): void {
  if (isEnabled(context, 'casino.betslip'))
    sendMatchEvent(context, 'srt_script_match_betslip', 'srt.betslip', match);
}

export function loadSportradarCasinoGameSelected(
  context: PartyContext,
  game: MarketingGame | null,
  image?: string,
): void {
  if (isEnabled(context, 'betting.betslip'))
    sendGameEvent('srt_script_game_selected', 'srt.betslip', game, image);
}

export function loadSportradarCasinoGamePreview(
  _: unknown,
  game: MarketingGame | null,
  image?: string,
): void {
  sendGameEvent('srt_script_game_preview', 'srt.retargeting', game, image);
}

/**
 * Sends an event to the ad vendor. Before the visitor's consent there is no list of commands, so nothing is
 * sent.
 */
function sendAdEvent(id: string, event: string, payload: object): void {
  const commands = pageGlobals()['srtmCommands'] as unknown[] | undefined;
  if (!commands) return;
  addDataElement('head end', id, { event, payload });
  commands.push({ event, payload });
}

function isEnabled({ parameters }: PartyContext, name: string): boolean {
  return (parameters.getIcParameterValue('sportradarTagsEvents') ?? '').split(',').includes(name);
}

function sendMatchEvent(
  { translate }: PartyContext,
  id: string,
  event: string,
  match: MarketingMatch | null,
): void {
  const sport = match && SPORTRADAR_SPORTS[match.sport];
  if (!sport) return;
  removeNodeById(id);
  sendAdEvent(id, event, matchPayload(match, sport, translate.getCurrentLang() ?? ''));
}

function sendGameEvent(id: string, event: string, game: MarketingGame | null, image?: string): void {
  if (!game) return;
  removeNodeById(id);
  sendAdEvent(id, event, gamePayload(game, image, window.location.origin));
}
