import { createHash } from 'node:crypto';
import type { EditionCode } from '../editions/edition.ts';

interface Colours {
  readonly accent: string;
  readonly link: string;
}

/**
 * Colours that an operator changes in the two themes. Skins only set the client's variables and never contain
 * other rules. Links are never red, because red marks live matches.
 */
const SKINS: Record<EditionCode, { readonly light: Colours; readonly dark: Colours }> = {
  korrs: { light: { accent: '#f7b52b', link: '#08694a' }, dark: { accent: '#ffc451', link: '#74d6ad' } },
  korme: { light: { accent: '#f2a33c', link: '#0a5f73' }, dark: { accent: '#ffb95c', link: '#7cc9dc' } },
  korba: { light: { accent: '#ffcf3f', link: '#1d5b96' }, dark: { accent: '#ffd966', link: '#8cc4f5' } },
  kormk: { light: { accent: '#ffc20e', link: '#5b3f95' }, dark: { accent: '#ffd24d', link: '#c3aef2' } },
};
const VIEWS = ['desk', 'mobile', 'big-mobile'] as const;

/**
 * Returns the style sheets of an edition by file name. The name contains a hash of the content, so that the
 * files can be cached for ever.
 */
export function skinSheets(edition: EditionCode): ReadonlyMap<string, string> {
  const sheets = new Map<string, string>();
  for (const [theme, { accent, link }] of Object.entries(SKINS[edition])) {
    for (const view of VIEWS) {
      const size = view === 'big-mobile' ? ' --qz-text-normal: 16px; --qz-text-large: 18px;' : '';
      const sheet = `body.kor-${theme} { --qz-accent: ${accent}; --qz-link: ${link};${size} }\n`;
      const hash = createHash('sha256').update(sheet).digest('hex').slice(0, 8);
      sheets.set(`kor-${theme}-${view}.${hash}.css`, sheet);
    }
  }
  return sheets;
}
