import type { Browser, CDPSession } from '@playwright/test';

const PHONE = { width: 390, height: 844, deviceScaleFactor: 1, mobile: true };
const CONDITION_TIMEOUT = 60_000;

interface DevtoolsResponse {
  readonly id: number;
  readonly error?: { readonly message: string };
  readonly result?: unknown;
}

/**
 * A page that is controlled without Playwright's `Page`. That one listens to requests, streams and errors, and
 * the page's work to report them would be measured as well.
 */
export class PlainPage {
  private readonly browser: CDPSession;
  private readonly sessionId: string;
  private readonly contextId: string;
  private readonly pending = new Map<number, (response: DevtoolsResponse) => void>();
  private lastId = 0;

  private constructor(browser: CDPSession, sessionId: string, contextId: string) {
    this.browser = browser;
    this.sessionId = sessionId;
    this.contextId = contextId;
    browser.on('Target.receivedMessageFromTarget', ({ message }) => {
      const response = JSON.parse(message) as DevtoolsResponse;
      this.pending.get(response.id)?.(response);
      this.pending.delete(response.id);
    });
  }

  /** Opens a page with the screen of a phone. `slowdown` is how many times slower than this machine it runs. */
  static async open(browser: Browser, slowdown: number): Promise<PlainPage> {
    const devtools = await browser.newBrowserCDPSession();
    const { browserContextId } = await devtools.send('Target.createBrowserContext');
    const { targetId } = await devtools.send('Target.createTarget', { url: 'about:blank', browserContextId });
    const { sessionId } = await devtools.send('Target.attachToTarget', { targetId });
    const page = new PlainPage(devtools, sessionId, browserContextId);
    await page.send('Emulation.setDeviceMetricsOverride', PHONE);
    await page.send('Emulation.setCPUThrottlingRate', { rate: slowdown });
    return page;
  }

  /** Starts the navigation without waiting for the page. */
  async goto(url: string): Promise<void> {
    await this.send('Page.navigate', { url });
  }

  async evaluate<T, Argument = undefined>(
    work: (argument: Argument) => T | Promise<T>,
    argument?: Argument,
  ): Promise<T> {
    const expression = `(${String(work)})(${JSON.stringify(argument)})`;
    const { result, exceptionDetails } = await this.send<{ result: { value: T }; exceptionDetails?: object }>(
      'Runtime.evaluate',
      { expression, awaitPromise: true, returnByValue: true },
    );
    if (exceptionDetails) throw new Error(JSON.stringify(exceptionDetails));
    return result.value;
  }

  async waitFor<Argument>(
    isTrue: (argument: Argument) => boolean,
    argument: Argument,
    interval = 100,
  ): Promise<void> {
    const start = performance.now();
    while (!(await this.evaluate(isTrue, argument))) {
      if (performance.now() - start > CONDITION_TIMEOUT)
        throw new Error(`Timed out waiting for: ${String(isTrue)} ${argument}`);
      await new Promise((resolve) => setTimeout(resolve, interval));
    }
  }

  /** Sends a command to the page's developer tools. */
  async send<T = object>(method: string, params: object = {}): Promise<T> {
    const id = ++this.lastId;
    const response = new Promise<DevtoolsResponse>((resolve) => this.pending.set(id, resolve));
    const message = JSON.stringify({ id, method, params });
    await this.browser.send('Target.sendMessageToTarget', { sessionId: this.sessionId, message });
    const { error, result } = await response;
    if (error) throw new Error(`${method}: ${error.message}`);
    return result as T;
  }

  async close(): Promise<void> {
    await this.browser.send('Target.disposeBrowserContext', { browserContextId: this.contextId });
    await this.browser.detach();
  }
}
