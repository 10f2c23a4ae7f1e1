import { clientPart } from '../core/start/client-parts';

/** Adds the icons that the first download leaves out. */
export function addMoreIcons(): void {
  const load = () => import('../../styles/icons/more-icons.css', { with: { loader: 'text' } });
  clientPart(load).subscribe(({ default: text }) => {
    const sheet = new CSSStyleSheet();
    sheet.replaceSync(text);
    document.adoptedStyleSheets.push(sheet);
  });
}
