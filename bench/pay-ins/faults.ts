import type { Page } from '@playwright/test';
import type { Platform } from '../../platform/platform.ts';
import type { PayInScene } from '../../platform/tickets/pay-in-scene.ts';

/** Something that goes wrong with one pay-in: on the platform, on the line, or on the phone. */
export interface Fault {
  readonly scene?: PayInScene;
  /** The line breaks for good: browsers send again by themselves what a broken connection has lost. */
  readonly line?: 'before' | 'after';
  /** Nor can the client ask what became of the ticket. */
  readonly isAloneAfter?: boolean;
  readonly taps?: number;
  /** The client starts anew so many milliseconds after the tap. */
  readonly restart?: number;
}

export const FAULTS: readonly Fault[] = [
  {},
  {},
  { taps: 2 },
  { taps: 3, scene: { delay: 200 } },
  { scene: { delay: 400 } },
  { scene: { drop: 'before' } },
  { scene: { drop: 'after' } },
  { scene: { isSilent: true } },
  { scene: { refusal: { messageCode: 10332 } } },
  { scene: { refusal: { messageCode: 1003, isOnMatch: true } } },
  { scene: { operator: { verdict: 'accept' } } },
  { scene: { operator: { verdict: 'deny' } } },
  { line: 'before' },
  { line: 'after' },
  { line: 'before', isAloneAfter: true },
  { line: 'after', isAloneAfter: true },
  { restart: 0 },
  { restart: 20, scene: { delay: 200 } },
  { restart: 60, scene: { drop: 'after' } },
];

const PAY_IN = '**/saveTicketForUser.json*';
const QUESTION = '**/profile/getTicket*/**';

export async function prepare({ scene, line, isAloneAfter }: Fault, page: Page, platform: Platform) {
  if (scene) platform.payInScript.add(scene);
  if (line) {
    await page.route(
      PAY_IN,
      async (route) => {
        if (line === 'after') await route.fetch().catch(() => undefined);
        await route.abort('connectionreset').catch(() => undefined);
      },
      { times: 1 },
    );
  }
  if (isAloneAfter)
    await page.route(QUESTION, (route) => route.abort('internetdisconnected').catch(() => undefined), {
      times: 2,
    });
}

export async function forget(page: Page, platform: Platform): Promise<void> {
  platform.payInScript.reset();
  await page.unrouteAll({ behavior: 'ignoreErrors' });
}
