import { isLive } from '../../account/push-messages/result-topics';
import type { LiveResult } from '../../offer-data/live/live-records';
import type { ITicketMatch, ITicketTip } from './played-ticket';

const FIRST_PART = ['FIRST_HALF', 'PAUSE'];
const LATER_PARTS = ['SECOND_HALF', 'HALF_TIME', 'EXTRATIME'];
const SPORTS_WITH_SETS = ['T', 'V'];

const NOT_STARTED = 0;
const FINISHED = 2;
const ENDED_OTHERWISE = [3, 4, 5];
const RUNNING = [1, 7];

/** Whether the match has ended in any way. Until then its live score is looked up. */
export function hasEnded({ status }: ITicketMatch): boolean {
  return status === FINISHED || ENDED_OTHERWISE.includes(status ?? -1);
}

/** Returns the result that is stored on the ticket: a score, or the text key of a status. */
export function storedResult(match: ITicketMatch): string {
  const { status, results, sport, matchResults } = match;
  if (status === NOT_STARTED && !isLive(match)) return '';
  if (status === FINISHED) return results ?? '';
  if (ENDED_OTHERWISE.includes(status ?? -1)) return `match_status.${matchResults?.status}`;
  if (!RUNNING.includes(status ?? -1) && !isLive(match)) return '';
  const { currentScore, halfTime, phase } = matchResults ?? {};
  if (!currentScore) return '';
  return scoreText(sport, phase, [currentScore.h, currentScore.a], halfTime && [halfTime.h, halfTime.a]);
}

/** Returns the current score from the live offer. */
export function liveScore(
  sport: string | null | undefined,
  { phase, homeStat, awayStat }: LiveResult,
): string {
  const scoreOf = (kind: string): Score => [homeStat?.[kind], awayStat?.[kind]];
  const current = scoreOf('CURRENT_SCORE');
  if (SPORTS_WITH_SETS.includes(sport ?? '')) return withPart(current, scoreOf('CURRENT_PERIOD_SCORE'));
  return scoreText(sport, phase, current, scoreOf('FIRST_HALF'));
}

/** Returns the last result of the score type that the tip is about. */
export function scoreTypeResult(
  { matchResults }: ITicketMatch,
  { scoreTypes }: ITicketTip,
  shownTypes: readonly string[],
): string {
  if (!scoreTypes || !shownTypes.includes(scoreTypes)) return '';
  return matchResults?.rResult?.scoreList?.findLast(({ scoreType }) => scoreType === scoreTypes)?.ih ?? '';
}

type Score = readonly [home: number | null | undefined, away: number | null | undefined];

function scoreText(
  sport: string | null | undefined,
  phase: string | null | undefined,
  current: Score,
  firstHalf: Score | null | undefined,
): string {
  if (sport !== 'S' || FIRST_PART.includes(phase ?? '')) return formatScore(current);
  return LATER_PARTS.includes(phase ?? '') ? withPart(current, firstHalf) : '';
}

function withPart(current: Score, part: Score | null | undefined): string {
  const text = part && formatScore(part);
  return text ? `${formatScore(current)} (${text})` : formatScore(current);
}

const formatScore = ([home, away]: Score) =>
  home == null && away == null ? '' : `${home ?? 0}:${away ?? 0}`;
