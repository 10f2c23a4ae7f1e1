import { expect, it } from 'vitest';
import { addressInLanguage } from './address-in-language';

it.each([
  ['https://a.example/$lang$/rules', undefined, 'https://a.example/sr/rules'],
  ['/info/help.html', undefined, '/info/help.html?lang=sr'],
  ['/info/help.html', 'locale', '/info/help.html?locale=sr'],
  ['/info?page=help', undefined, '/info?page=help&lang=sr'],
] as const)("adds the user's language to %s", (link, parameter, address) => {
  expect(addressInLanguage(link, 'sr', parameter)).toBe(address);
});
