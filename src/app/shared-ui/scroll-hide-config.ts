/** How a header or footer gives way to the content; shared with the page and filled in place. */
export interface ScrollHideConfig {
  /** The style property that moves a footer, "transform" on every page. */
  readonly cssProperty: string;
  /** The distance in pixels; left out, the element's own height at the first scroll. */
  maxValue?: number;
  readonly type: 'HEADER' | 'FOOTER';
}

/** Near the end of the page the bars stay away, so that the last rows are free. */
const END_OF_PAGE = 150;

export interface ScrollState {
  readonly position: number;
  readonly delta: number;
  readonly windowHeight: number;
  readonly contentHeight: number;
  readonly maxValue: number;
}

/** By how many pixels a bar stands out of its place, once the content has left the top; null changes nothing. */
export function scrollHideOffset(state: ScrollState): number | null {
  const { position, delta, windowHeight, contentHeight, maxValue } = state;
  if (windowHeight + position + END_OF_PAGE > contentHeight) return maxValue;
  if (delta === 0) return null;
  return delta > 0 ? maxValue : 0;
}
