import { expect, it } from 'vitest';
import { isExternalLink, withoutTokens } from './outbound-links';

const PAGE = 'https://site.example/sr/pocetna';

it.each([
  ['/sr/rezultati', false],
  ['https://site.example:8443/', true],
  ['https://other.example/a', true],
  ['https://ignored.example/a', false],
  ['tel:+381112223333', true],
  ['https://', false],
])('a link to %s leaves the site: %s', (address, leaves) => {
  expect(isExternalLink(address, PAGE, ['ignored.example'])).toBe(leaves);
});

it.each([
  ['https://c.example/?v=2&sessionId=t%2B1&app=true', 'https://c.example/?v=2&app=true'],
  ['https://c.example/?token=t+1&utkn=u1#top', 'https://c.example/#top'],
  ['https://c.example/?a=1#/lobby?v=2&token=t%2B1', 'https://c.example/?a=1#/lobby?v=2'],
  ['https://c.example/?tokenID=other&lang=sr', 'https://c.example/?lang=sr'],
  ['https://c.example/?q=%E0%A4%A&b=t1', 'https://c.example/?q=%E0%A4%A&b=t1'],
  ['https://c.example/t+1?a=1&&b', 'https://c.example/t+1?a=1&&b'],
])('reports %s as %s', (address, target) => {
  expect(withoutTokens(address, ['t+1', null, 'u1', ''])).toBe(target);
});
