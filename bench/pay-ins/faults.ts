import type { BrowserContext } from '@playwright/test';
import type { Platform } from '../../platform/platform.ts';
import type { PayInScenario } from '../../platform/tickets/pay-in-scenario.ts';

/** Something that goes wrong with one pay-in: on the platform, in the connection or on the phone. */
export interface Fault {
  readonly scenario?: PayInScenario;
  /**
   * The request fails before or after the platform has processed it, or the response arrives after the client's
   * timeout. The failure is simulated in the browser, because browsers repeat a request by themselves if the
   * server drops the connection.
   */
  readonly line?: 'before' | 'after' | 'late';
  /** Text that replaces the platform's response, with status 200, as a faulty proxy would send it. */
  readonly answer?: string;
  /** The client's next requests for the state of the ticket fail, too. */
  readonly failsStatusRequests?: boolean;
  readonly taps?: number;
  /** The client restarts this many milliseconds after the tap. */
  readonly restart?: number;
}

const INVALID_RESPONSES = ['', 'null', '{}', '{"error":"Bad gateway"}', '<html>'];

/** What can happen to a request or its response between the client and the platform. */
export const CONNECTION_FAULTS: readonly Fault[] = [
  { line: 'before' },
  { line: 'after' },
  ...INVALID_RESPONSES.map((response) => ({ line: 'after', answer: response }) as const),
  { line: 'before', answer: '{}' },
];

export const FAULTS: readonly Fault[] = [
  {},
  {},
  { taps: 2 },
  { taps: 3, scenario: { delay: 200 } },
  { scenario: { delay: 400 } },
  { scenario: { drop: 'before' } },
  { scenario: { drop: 'after' } },
  { scenario: { isSilent: true } },
  { scenario: { refusal: { messageCode: 10332 } } },
  { scenario: { refusal: { messageCode: 1003, isOnMatch: true } } },
  { scenario: { operator: { action: 'accept' } } },
  { scenario: { operator: { action: 'deny' } } },
  ...CONNECTION_FAULTS,
  ...CONNECTION_FAULTS.map((fault) => ({ ...fault, failsStatusRequests: true })),
  { restart: 0 },
  { restart: 20, scenario: { delay: 200 } },
  { restart: 60, scenario: { drop: 'after' } },
];

/** Delay of a late response in ms. Meanwhile, the page's clock is moved past the client's timeout. */
const LATE_RESPONSE_DELAY = 3000;

const PAY_IN = '**/saveTicketForUser.json*';
const TICKET_STATUS = '**/profile/getTicket*/**';

export async function applyFault(fault: Fault, context: BrowserContext, platform: Platform): Promise<void> {
  if (fault.scenario) platform.payInScenarios.add(fault.scenario);
  await breakNextRequest(fault, PAY_IN, context);
  if (fault.failsStatusRequests)
    await context.route(
      TICKET_STATUS,
      (route) => route.abort('internetdisconnected').catch(() => undefined),
      {
        times: 2,
      },
    );
}

/** Applies the fault to the next request that matches this address. */
export async function breakNextRequest({ line, answer }: Fault, address: string, context: BrowserContext) {
  if (!line) return;
  await context.route(
    address,
    async (route) => {
      if (line === 'late') {
        const response = await route.fetch().catch(() => undefined);
        await new Promise((resolve) => setTimeout(resolve, LATE_RESPONSE_DELAY));
        return route.fulfill({ response }).catch(() => undefined);
      }
      if (line === 'after') await route.fetch().catch(() => undefined);
      const reply =
        answer === undefined
          ? route.abort('connectionreset')
          : route.fulfill({ status: 200, contentType: 'application/json', body: answer });
      await reply.catch(() => undefined);
    },
    { times: 1 },
  );
}

export async function clearFaults(context: BrowserContext, platform: Platform): Promise<void> {
  platform.payInScenarios.reset();
  await context.unrouteAll({ behavior: 'ignoreErrors' });
}
