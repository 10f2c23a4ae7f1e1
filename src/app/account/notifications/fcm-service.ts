import { Service } from '@angular/core';

/** The push tokens of the device and of the browser, and the topics they follow. */
@Service()
export class FcmService {
  /** The browser's token, once notifications were allowed. */
  webToken: string | null = null;

  /** Waits for the device's token; never fails. */
  getTokenAsync(): Promise<string | null> {
    return Promise.resolve(null);
  }

  async subscribeTopik(_topic: string): Promise<void> {
    return undefined;
  }

  async unsubscribeTopik(_topic: string): Promise<void> {
    return undefined;
  }
}
