/** Shows a web page in an iframe above the app. The implementation is provided in `startup/app-config.ts`. */
export abstract class FrameModal {
  /**
   * Resolves when the modal is shown, or when the user was told that it failed to load. An empty address shows
   * an empty modal.
   */
  abstract open(url: string): Promise<void>;
}
