import type { ServerResponse } from 'node:http';
import type { Gate } from '../http/server.ts';
import { reply } from '../http/router.ts';
import type { Platform } from '../platform.ts';

/** How the next answers of some addresses go wrong. */
interface Fault {
  /** A text that the path contains. */
  readonly path: string;
  /** Answers with this status. */
  readonly status?: number;
  readonly body?: unknown;
  readonly headers?: Record<string, string>;
  /** Answers late, by so many milliseconds. */
  readonly delay?: number;
  /** "hang" never answers; "drop" closes the connection; "lose" does as well, once all is done as it was asked. */
  readonly how?: 'hang' | 'drop' | 'lose';
  /** For how many requests; without it until the next reset. */
  times?: number;
}

/** The few requests by which a test steers the platform. */
export class Steering {
  private faults: Fault[] = [];

  readonly gate: Gate = async ({ path, response }) => {
    const fault = path.startsWith('/steering/') ? undefined : this.take(path);
    if (!fault) return undefined;
    if (fault.delay) await new Promise((resolve) => setTimeout(resolve, fault.delay));
    if (fault.how === 'hang') return new Promise(() => undefined);
    if (fault.how === 'drop') response.destroy();
    else if (fault.how === 'lose') response.end = () => breakOff(response);
    else if (fault.status) return reply(fault.status, fault.body, fault.headers);
    return undefined;
  };

  register(platform: Platform): void {
    const { steering } = platform;
    steering.post('/faults', ({ json }) => {
      this.faults.push(json<Fault>());
      return { faults: this.faults.length };
    });
    steering.post('/reset', () => {
      this.faults = [];
      for (const part of Object.values(platform)) if ('reset' in part) part.reset();
      return {};
    });
  }

  private take(path: string): Fault | undefined {
    const fault = this.faults.find((candidate) => path.includes(candidate.path) && candidate.times !== 0);
    if (fault?.times) fault.times--;
    return fault;
  }
}

/** With the answer begun: a browser sends again by itself what it has heard nothing of. */
function breakOff(response: ServerResponse): ServerResponse {
  response.flushHeaders();
  setImmediate(() => response.destroy());
  return response;
}
