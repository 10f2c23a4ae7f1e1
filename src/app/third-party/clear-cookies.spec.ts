import { expect, it } from 'vitest';
import { clearAllCookies, domainsOf, pathsOf } from './clear-cookies';

it('lists a host with its parent domains and a path with its parent paths', () => {
  expect(domainsOf('www.site.example')).toEqual(['www.site.example', 'site.example', 'example']);
  expect(pathsOf('/sr/pocetna')).toEqual(['/', '/sr/pocetna', '/sr', '']);
});

it('clears cookies whatever path they were set with', () => {
  history.replaceState(null, '', '/sr/rezultati');
  document.cookie = 'plain=1';
  document.cookie = 'below=1; path=/sr';
  document.cookie = 'odd@name=1; path=/';
  expect(document.cookie.split('; ')).toHaveLength(3);
  clearAllCookies();
  expect(document.cookie).toBe('');
});
