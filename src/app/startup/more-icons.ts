import sheetText from '../../styles/icons/more-icons.css' with { loader: 'text' };

/** Their font: `tools/build.ts` makes one of just their drawings; until then it is the whole set. */
declare const BUILD_MORE_ICONS: string;

/** Adds the icons that the first download leaves out. */
export function addMoreIcons(): void {
  const sheet = new CSSStyleSheet();
  sheet.replaceSync(sheetText);
  document.adoptedStyleSheets.push(sheet);
  document.fonts.add(new FontFace('more-icons', `url(${BUILD_MORE_ICONS})`));
}
