import type { Page } from '@playwright/test';
import { answerCookies, arriveAs } from './account.ts';
import { type TestPlatform, expect } from './platform-fixture.ts';

export interface RunningMatch {
  readonly code: number;
  readonly sport: string;
  readonly home: string;
  readonly phase: string;
  readonly openBets: number;
  /** The match at its odds feed: two letters and a number. */
  readonly externalId: string;
}

/** What the providers have of a match, by the keys of its record as it travels. */
export interface Media {
  /** The codes of the stream providers. */
  readonly ss?: string;
  /** The match at the provider "FC". */
  readonly fci?: string;
  /** The match at the vendor who brings his own player. */
  readonly spi?: string;
  /** Whether there is a tracker in a frame. */
  readonly mte?: boolean;
  readonly eid?: string;
}

/**
 * A football match that goes on running, with what the test needs of it. Nothing is decided yet, so all its
 * markets are open, and it stands on top of the live list.
 */
export async function runningMatch(
  platform: TestPlatform,
  media: (number: string) => Media = () => ({}),
  fits: (match: RunningMatch) => boolean = () => true,
): Promise<RunningMatch> {
  await platform.steer('live/clock', { stopped: true });
  const all = (await platform.steer('live/matches')) as readonly RunningMatch[];
  const match = all.find((one) => one.sport === 'S' && one.phase.endsWith('_HALF') && fits(one))!;
  const state = { lsv: 0.5, ss: '', mte: false, ...media(match.externalId.split('_')[1]!) };
  await platform.steer(`live/matches/${match.code}`, {
    phase: 'FIRST_HALF',
    minute: 20,
    score: [0, 0],
    state,
  });
  return match;
}

export async function openMatch(
  page: Page,
  platform: TestPlatform,
  { code }: RunningMatch,
  username = 'ana',
): Promise<void> {
  await arriveAs(page, platform, username, `/en/live-betting/football/S/special/home-v-away/${code}`);
  await answerCookies(page);
  await expect(odds(page).first()).toBeVisible();
}

/** The open odds of the match page. */
export const odds = (page: Page) => page.locator('qz-live-bets-special .live-odd:not(.closed)');
