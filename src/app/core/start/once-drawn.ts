/** A page in the background is not drawn. */
const FRAME_PATIENCE = 500;

/** Calls back when the browser has drawn what has changed by now; what came sooner would hold that up. */
export function onceDrawn(callBack: () => void): void {
  const waited = setTimeout(callBack, FRAME_PATIENCE);
  requestAnimationFrame(() => {
    clearTimeout(waited);
    setTimeout(callBack);
  });
}
