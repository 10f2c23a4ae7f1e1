import { expect, it } from 'vitest';
import { aleaWidget, rocketmanAddress, rocketmanHeight } from './widget-addresses';

it('inserts the currency in the format of each widget', () => {
  const address = 'https://jackpots.example/w?jackpots=GSB&ccy=$ccy$';
  expect(rocketmanAddress(address, 'din', 'sr')).toBe(
    'https://jackpots.example/w?jackpots=GSB&ccy=RSD&lang=sr',
  );
  expect(rocketmanAddress('https://jackpots.example/w?a=1', 'USD', 'en')).toBe(
    'https://jackpots.example/w?a=1&lang=en',
  );
  expect(aleaWidget(' https://alea.example/$instnce$?c=$ccy$;/casino ', 'din', 'korrs')).toEqual({
    widgetUrl: 'https://alea.example/korrs?c=din',
    hrefUrl: '/casino',
  });
});

it.each([
  ['https://alea.example', { widgetUrl: 'https://alea.example', hrefUrl: null }],
  ['https://alea.example;', { widgetUrl: 'https://alea.example', hrefUrl: null }],
  ['', null],
  [';/casino', null],
])('parses the parameter "%s" to %o', (parameter, widget) => {
  expect(aleaWidget(parameter, 'din', 'korrs')).toEqual(widget);
});

it.each([
  ['https://r.example?jackpots=GSB&lang=sr', 226],
  ['https://r.example?jackpots=&lang=sr', 64],
  ['https://r.example?lang=sr', 64],
])('calculates the height for %s as %i px', (address, height) => {
  expect(rocketmanHeight(address)).toBe(height);
});
