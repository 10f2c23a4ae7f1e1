/** Adds the icons that the first download leaves out. */
export async function addMoreIcons(): Promise<void> {
  const { default: text } = await import('../../styles/icons/more-icons.css', { with: { loader: 'text' } });
  const sheet = new CSSStyleSheet();
  sheet.replaceSync(text);
  document.adoptedStyleSheets.push(sheet);
}
