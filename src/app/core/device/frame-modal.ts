/** Shows a web page in a frame above the app; the start-up binds it to the modal that does. */
export abstract class FrameModal {
  /** Done once the modal stands, or the user knows that it did not come; an empty address shows an empty one. */
  abstract open(url: string): Promise<void>;
}
