/** Maximum time in milliseconds to wait for a frame. Pages in the background render none. */
const FRAME_TIMEOUT = 500;

/**
 * Calls back after the browser has rendered the current changes, so that the callback doesn't delay them.
 * Returns a function that cancels the callback.
 */
export function afterNextPaint(callBack: () => void): () => void {
  let timer = setTimeout(() => {
    cancelAnimationFrame(frame);
    callBack();
  }, FRAME_TIMEOUT);
  const frame = requestAnimationFrame(() => {
    clearTimeout(timer);
    timer = setTimeout(callBack);
  });
  return () => {
    cancelAnimationFrame(frame);
    clearTimeout(timer);
  };
}
