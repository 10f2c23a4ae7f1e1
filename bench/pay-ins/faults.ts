import type { BrowserContext } from '@playwright/test';
import type { Platform } from '../../platform/platform.ts';
import type { PayInScene } from '../../platform/tickets/pay-in-scene.ts';

/** Something that goes wrong with one pay-in: on the platform, on the line, or on the phone. */
export interface Fault {
  readonly scene?: PayInScene;
  /**
   * The line breaks for good: browsers send again by themselves what a broken connection has lost. Or the answer
   * comes when nobody waits for it any more.
   */
  readonly line?: 'before' | 'after' | 'late';
  /** What somebody on the way answers instead, with status 200. */
  readonly answer?: string;
  /** Nor can the client ask what became of the ticket. */
  readonly isAloneAfter?: boolean;
  readonly taps?: number;
  /** The client starts anew so many milliseconds after the tap. */
  readonly restart?: number;
}

const STRANGE_ANSWERS = ['', 'null', '{}', '{"error":"Bad gateway"}', '<html>'];

/** What can become of one answer between the platform and the client. */
export const LINES: readonly Fault[] = [
  { line: 'before' },
  { line: 'after' },
  ...STRANGE_ANSWERS.map((answer) => ({ line: 'after', answer }) as const),
  { line: 'before', answer: '{}' },
];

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
  ...LINES,
  ...LINES.map((fault) => ({ ...fault, isAloneAfter: true })),
  { restart: 0 },
  { restart: 20, scene: { delay: 200 } },
  { restart: 60, scene: { drop: 'after' } },
];

/** So late, in milliseconds; the clock of the page runs ahead meanwhile. */
const LATE = 3000;

const PAY_IN = '**/saveTicketForUser.json*';
const QUESTION = '**/profile/getTicket*/**';

export async function prepare(fault: Fault, context: BrowserContext, platform: Platform): Promise<void> {
  if (fault.scene) platform.payInScript.add(fault.scene);
  await breakLine(fault, PAY_IN, context);
  if (fault.isAloneAfter)
    await context.route(QUESTION, (route) => route.abort('internetdisconnected').catch(() => undefined), {
      times: 2,
    });
}

/** Spoils the next answer of this address. */
export async function breakLine({ line, answer }: Fault, address: string, context: BrowserContext) {
  if (!line) return;
  await context.route(
    address,
    async (route) => {
      if (line === 'late') {
        const response = await route.fetch().catch(() => undefined);
        await new Promise((resolve) => setTimeout(resolve, LATE));
        return route.fulfill({ response }).catch(() => undefined);
      }
      if (line === 'after') await route.fetch().catch(() => undefined);
      const isOver =
        answer === undefined
          ? route.abort('connectionreset')
          : route.fulfill({ status: 200, contentType: 'application/json', body: answer });
      await isOver.catch(() => undefined);
    },
    { times: 1 },
  );
}

export async function forget(context: BrowserContext, platform: Platform): Promise<void> {
  platform.payInScript.reset();
  await context.unrouteAll({ behavior: 'ignoreErrors' });
}
