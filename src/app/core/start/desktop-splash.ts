const STYLE_ID = 'desktop-splash';

/** Returns the logo's resolution: 2 for wide windows, else 0 in portrait and 1 in landscape format. */
export function splashResolution(width: number, height: number): 0 | 1 | 2 {
  if (width >= 769) return 2;
  return height >= width ? 0 : 1;
}

/** Shows the operator's splash logo on the loading screen. Later calls update the same style rule. */
export function setSplash(document: Document, platformAddress: string, device: string): void {
  const { innerWidth, innerHeight } = document.defaultView!;
  const resolution = splashResolution(innerWidth, innerHeight);
  const address = `${platformAddress}/getLogo.json?device=${device}&type=splash&resolution=${resolution}`;
  const style = document.getElementById(STYLE_ID) ?? document.createElement('style');
  style.id = STYLE_ID;
  style.textContent = `.loading-screen { background-image: url("${address}"); }`;
  document.head.append(style);
}
