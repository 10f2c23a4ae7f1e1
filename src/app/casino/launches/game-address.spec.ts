import { expect, it } from 'vitest';
import { fillAddress, withQuery } from './game-address';
import { getGlobalbetLocale, getNs7GameLang } from './provider-languages';

it('fillAddress inserts each value once, without encoding it', () => {
  const template = 'https://games/$game$?lang=${lang}&again=$game$&mode=$mode$&unknown=$other$';
  expect(fillAddress(template, { game: 'a$&$lang$', lang: 'sr', mode: undefined })).toBe(
    'https://games/a$&$lang$?lang=sr&again=$game$&mode=null&unknown=$other$',
  );
  expect(fillAddress(null, { game: 'a' })).toBe('');
});

it('withQuery extends an existing query', () => {
  expect(withQuery('https://games', { b: 1, a: null })).toBe('https://games?b=1&a=null');
  expect(withQuery('https://games?id=7', { demo: true })).toBe('https://games?id=7&demo=true');
});

it('keeps the code of a language for which the provider has no name of its own', () => {
  const languages = ['sr', 'en', 'mk', 'sr_ME', 'ba'];
  expect(languages.map(getNs7GameLang)).toEqual(['sr-Latn', 'en', 'mk', 'me', 'bs']);
  expect(languages.map(getGlobalbetLocale)).toEqual(['sr_RS', 'en_US', 'mk_MK', 'sr_ME_SR_ME', 'ba_BA']);
});
