/**
 * How a header or footer hides while the user scrolls. The page shares this object with the directive, which
 * fills in `maxValue`.
 */
export interface ScrollHideConfig {
  /** CSS property that moves a footer. All pages use "transform". */
  readonly cssProperty: string;
  /** Distance in px. Default: the element's height at the first scroll. */
  maxValue?: number;
  readonly type: 'HEADER' | 'FOOTER';
}

/** In px. This close to the end of the page the bars stay hidden, so that they don't cover the last rows. */
const END_OF_PAGE = 150;

export interface ScrollState {
  readonly position: number;
  readonly delta: number;
  readonly windowHeight: number;
  readonly contentHeight: number;
  readonly maxValue: number;
}

/**
 * Returns by how many pixels a bar is moved out of view, or `null` to leave it where it is. Not meant for the
 * top of the page, where the bars are always visible.
 */
export function scrollHideOffset(state: ScrollState): number | null {
  const { position, delta, windowHeight, contentHeight, maxValue } = state;
  if (windowHeight + position + END_OF_PAGE > contentHeight) return maxValue;
  if (delta === 0) return null;
  return delta > 0 ? maxValue : 0;
}
