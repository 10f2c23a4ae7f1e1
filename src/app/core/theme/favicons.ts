/** Favicons on the skin site: relation, type, size, file. */
export const FAVICONS: readonly (readonly [string, string | null, string | null, string])[] = [
  ['icon', 'image/png', '16x16', 'favicon-16x16.png'],
  ['icon', 'image/png', '32x32', 'favicon-32x32.png'],
  ['icon', 'image/png', '96x96', 'favicon-96x96.png'],
  ['apple-touch-icon', null, null, 'favicon-16x16.png'],
  ['apple-touch-icon', null, '60x60', 'apple-icon-60x60.png'],
  ['apple-touch-icon', null, '76x76', 'apple-icon-76x76.png'],
  ['apple-touch-icon', null, '128x128', 'apple-icon-128x128.png'],
  ['apple-touch-icon', null, '152x152', 'apple-icon-152x152.png'],
  ['apple-touch-icon', null, '180x180', 'apple-icon-180x180.png'],
];
