import { describe, expect, it } from 'vitest';
import { pageTexts, routeFromPathname } from './page-texts';

const TAGS = {
  'home.title': 'Sports betting',
  'home.meta.description': 'All about home',
  'game.title': 'Play $n',
  'title.sufix': ' | Korvan',
};

describe('page texts', () => {
  it.each([
    ['home', '', 'Sports betting'],
    [undefined, '', 'Sports betting | Korvan'],
    ['lobby-virtual', '', 'Sports betting | Korvan'],
    ['game', 'igra/PROVIDER/123/golden-seven', 'Play Golden Seven | Korvan'],
    ['game', 'igra/PROVIDER/123/fruit-v-bonus', 'Play Fruit - Bonus | Korvan'],
    ['game', 'igra', 'Play  | Korvan'],
  ])('the page "%s" at "%s" has the title "%s"', (key, path, title) => {
    expect(pageTexts(TAGS, key, path).title).toBe(title);
  });

  it('returns empty strings without texts, and inserts a "$&" in a name literally', () => {
    expect(pageTexts({}, 'home', '')).toEqual({ title: '', description: '', keywords: '', h1: '' });
    expect(pageTexts(TAGS, 'game', 'a/b/c/$&').title).toBe('Play $& | Korvan');
  });

  it.each([
    ['/sr/igra/PROVIDER/123/golden-seven', undefined, 'igra/PROVIDER/123/golden-seven'],
    ['/mob/sr/pocetna', undefined, 'pocetna'],
    ['/site/desk/sr/pocetna', 'site', 'pocetna'],
    ['/srpska/liga', undefined, 'srpska/liga'],
  ])('reduces %s below %s to %s', (pathname, site, path) => {
    expect(routeFromPathname(pathname, 'sr', site)).toBe(path);
  });
});
