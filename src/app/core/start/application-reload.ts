/** Restarts the application, optionally in another language. Implemented in `startup/`. */
export abstract class ApplicationReload {
  abstract reload(language?: string): void;
}
