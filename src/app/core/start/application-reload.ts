/**
 * Restarts the application, optionally in another language. The implementation is provided in
 * `startup/app-config.ts`.
 */
export abstract class ApplicationReload {
  abstract reload(language?: string): void;
}
