import type { Platform } from '../platform.ts';

/** The message broker of the platform. */
export class PushBroker {
  register(platform: Platform): void {
    void platform;
  }
}
