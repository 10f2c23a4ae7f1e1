import { Service } from '@angular/core';
import type { PushFrame } from './push-frame';

/**
 * Passes each pushed message to the handler registered for its command. Messages without a handler are dropped.
 */
@Service()
export class PushCommands {
  private readonly handlers = new Map<string, (frame: PushFrame) => void>();

  on(command: string, handler: (frame: PushFrame) => void): void {
    this.handlers.set(command, handler);
  }

  dispatch(frame: PushFrame): void {
    const command = frame.headers['COMMAND'] ?? '';
    try {
      this.handlers.get(command)?.(frame);
    } catch (error) {
      console.error(`Could not handle the push command ${command}:`, error);
    }
  }
}
