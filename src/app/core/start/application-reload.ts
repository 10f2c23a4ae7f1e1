/** Restarts everything in another language; the start-up binds it for the language menus. */
export abstract class ApplicationReload {
  abstract reload(language?: string): void;
}
