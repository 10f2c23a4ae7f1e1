import type { Page } from '@playwright/test';
import { acceptCookies, openPageAs } from './account.ts';
import { type TestPlatform, expect } from './platform-fixture.ts';

export interface RunningMatch {
  readonly code: number;
  readonly sport: string;
  readonly home: string;
  readonly phase: string;
  readonly openBets: number;
  /** The match's id in its odds feed: two letters and a number. */
  readonly externalId: string;
}

/** The media that providers have for a match, by the short keys of the platform's match record. */
export interface Media {
  /** Codes of the stream providers. */
  readonly ss?: string;
  /** The match's id at the provider "FC". */
  readonly fci?: string;
  /** The match's id at the vendor that has a player of its own. */
  readonly spi?: string;
  /** Whether there is a match tracker in an iframe. */
  readonly mte?: boolean;
  readonly eid?: string;
}

/**
 * Returns a football match that does not end during the test, and sets its media. Nothing in it is decided yet,
 * so all of its markets are open, and it is at the top of the live list.
 */
export async function prepareRunningMatch(
  platform: TestPlatform,
  media: (number: string) => Media = () => ({}),
  isSuitable: (match: RunningMatch) => boolean = () => true,
): Promise<RunningMatch> {
  await platform.steer('live/clock', { stopped: true });
  const all = (await platform.steer('live/matches')) as readonly RunningMatch[];
  const match = all.find((one) => one.sport === 'S' && one.phase.endsWith('_HALF') && isSuitable(one))!;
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
  await openPageAs(page, platform, username, `/en/live-betting/football/S/special/home-v-away/${code}`);
  await acceptCookies(page);
  await expect(odds(page).first()).toBeVisible();
}

/** The odds of the match page that can be bet on. */
export const odds = (page: Page) => page.locator('qz-live-bets-special .live-odd:not(.closed)');
