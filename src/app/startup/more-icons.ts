import sheetText from '../../styles/icons/more-icons.css' with { loader: 'text' };

/**
 * File of the icon font. `tools/build.ts` builds one with only these icons. Without it, this is the complete
 * font.
 */
declare const BUILD_MORE_ICONS: string;

/** Adds the icons that are not part of the first download. */
export function addMoreIcons(): void {
  const sheet = new CSSStyleSheet();
  sheet.replaceSync(sheetText);
  document.adoptedStyleSheets.push(sheet);
  document.fonts.add(new FontFace('more-icons', `url(${BUILD_MORE_ICONS})`));
}
