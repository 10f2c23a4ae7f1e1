import type { ServerResponse } from 'node:http';
import type { Middleware } from '../http/server.ts';
import { reply } from '../http/router.ts';
import type { Platform } from '../platform.ts';

/** Simulated failure of the next responses for some paths. */
interface Fault {
  /** Applies to all paths that contain this text. */
  readonly path: string;
  /** Status of the response. */
  readonly status?: number;
  readonly body?: unknown;
  readonly headers?: Record<string, string>;
  /** Delay of the response in ms. */
  readonly delay?: number;
  /**
   * "hang" never responds. "drop" closes the connection at once. "lose" closes it after the request was
   * processed.
   */
  readonly how?: 'hang' | 'drop' | 'lose';
  /** Number of requests that fail. Default: all until the next reset. */
  times?: number;
}

/** Routes with which tests simulate failures and reset the platform. */
export class Steering {
  private faults: Fault[] = [];

  readonly middleware: Middleware = async ({ path, response }) => {
    const fault = path.startsWith('/steering/') ? undefined : this.take(path);
    if (!fault) return undefined;
    if (fault.delay) await new Promise((resolve) => setTimeout(resolve, fault.delay));
    if (fault.how === 'hang') return new Promise(() => undefined);
    if (fault.how === 'drop') response.destroy();
    else if (fault.how === 'lose') response.end = () => dropAfterHeaders(response);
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

/** Sends the headers first, because browsers repeat a request by themselves if they get no response at all. */
function dropAfterHeaders(response: ServerResponse): ServerResponse {
  response.flushHeaders();
  setImmediate(() => response.destroy());
  return response;
}
