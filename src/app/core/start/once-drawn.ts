/** A page in the background is not drawn. */
const FRAME_PATIENCE = 500;

/**
 * Calls back when the browser has drawn what has changed by now; what came sooner would hold that up.
 * Whoever thinks better of it calls what he gets.
 */
export function onceDrawn(callBack: () => void): () => void {
  let timer = setTimeout(() => {
    cancelAnimationFrame(frame);
    callBack();
  }, FRAME_PATIENCE);
  const frame = requestAnimationFrame(() => {
    clearTimeout(timer);
    timer = setTimeout(callBack);
  });
  return () => {
    cancelAnimationFrame(frame);
    clearTimeout(timer);
  };
}
