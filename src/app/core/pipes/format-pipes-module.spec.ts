import { TestBed } from '@angular/core/testing';
import { beforeEach, describe, expect, it } from 'vitest';
import { AppSettings } from '../settings/app-settings';
import { BankAccountPipe } from './bank-account-pipe';
import { CurrencyFormatPipe } from './currency-format-pipe';
import { GeZeroPipe } from './ge-zero-pipe';
import { HandicapFormatPipe } from './handicap-format-pipe';
import { NumberFormatPipe } from './number-format-pipe';
import { OddPipe } from './odd-pipe';
import { OrderByPipe } from './order-by-pipe';
import { SpecialValueFormatterPipe } from './special-value-formatter-pipe';
import { UrlPipe } from './url-pipe';

describe('display pipes', () => {
  const setServerParameters = (values: Record<string, string>) =>
    (TestBed.inject(AppSettings).parameterValueMap = Object.fromEntries(
      Object.entries(values).map(([name, value]) => [name, { value, level: 'C' }]),
    ));

  beforeEach(() => TestBed.configureTestingModule({ providers: [BankAccountPipe] }));

  it.each([
    [1234567.891, undefined, '1,234,567.89'],
    [-1234.5, undefined, '-1,234.50'],
    [-123456, undefined, '-123,456.00'],
    [999, undefined, '999.00'],
    [1000000, 0, '1,000,000'],
    [1234.5, 0, '1,235'],
    [0.000001, 6, '0.000001'],
    ['12.5', undefined, '12.50'],
    [null, undefined, ''],
    ['', undefined, ''],
  ])('numberFormat of %j with %s decimals: %s', (value, decimals, text) => {
    expect(TestBed.inject(NumberFormatPipe).transform(value, decimals)).toBe(text);
  });

  it.each([
    [{ B_CURRENCY_DECIMAL_SEPARATOR: ',', B_CURRENCY_GROUP_SEPARATOR: '.' }, '1.234.567,50'],
    [{ B_CURRENCY_DECIMAL_SEPARATOR: '', B_CURRENCY_GROUP_SEPARATOR: '' }, '1234567.50'],
    [{ B_CURRENCY_GROUP_SEPARATOR: '$&' }, '1$&234$&567;50'],
  ])('numberFormat with the separators of the server, %j: %s', (separators, text) => {
    setServerParameters(separators);
    expect(TestBed.inject(NumberFormatPipe).transform(1234567.5, 2, ' ', ';')).toBe(text);
  });

  it.each([
    ['EUR', { B_VALUTA: 'din' }, true, '1,234.50 EUR'],
    ['EUR', {}, false, '1,234.50'],
    [null, { B_VALUTA: 'din' }, true, '1,234.50 RSD'],
    [null, { B_VALUTA: 'KM' }, true, '1,234.50 KM'],
    [null, {}, true, '1,234.50'],
  ])('currencyFormat for %s and %j, currency shown %s: %s', (ccy, parameters, isShown, text) => {
    TestBed.inject(AppSettings).ccyForDisplay = ccy;
    setServerParameters(parameters);
    expect(TestBed.inject(CurrencyFormatPipe).transform(1234.5, isShown, 'USD')).toBe(text);
  });

  it.each([
    [null, '-'],
    ['none', '-'],
    [0.5, '-'],
    [1, '-'],
    [1.004, '-'],
    [1.005, '1.01'],
    ['1.50', '1.50'],
    [9.999, '10.00'],
    [10, '10.0'],
    ['12.50', '12.5'],
    [12.25, '12.25'],
    [99.5, '99.5'],
    [100, '100'],
    [150.5, '150.5'],
    [150.25, '150.25'],
    [1500, '1500'],
    [1500.123, '1500.12'],
  ])('odd of %j: %s', (odd, text) => expect(new OddPipe().transform(odd)).toBe(text));

  it.each([
    [null, 'HANDICAP', '', ''],
    ['1.5', 'HANDICAP', '', '+1.5'],
    ['0.5/1', 'HANDICAP', '', '+0.5/1'],
    ['+2', 'HANDICAP', '', '+2'],
    ['0', 'HANDICAP', '', '0'],
    ['-1.5', 'HANDICAP', '', '-1.5'],
    ['15', 'OVER_UNDER', 'firstGoalMinutes', "15'"],
    ['15', 'OVER_UNDER', 'total', '15'],
    ['15', undefined, 'lastGoalMinutes', '15'],
  ])('handicapFormat of %j for %s %s: %s', (value, type, key, text) => {
    expect(new HandicapFormatPipe().transform(value, type, key)).toBe(text);
  });

  it('specialValueFormatter adds a plus sign only if HANDICAP is the only value type', () => {
    const pipe = TestBed.inject(SpecialValueFormatterPipe);
    expect(pipe.transform('1.5', ['HANDICAP'])).toBe('+1.5');
    expect(pipe.transform('1.5', ['HANDICAP', 'TOTAL'])).toBe('1.5');
    expect(pipe.transform(null, ['HANDICAP'])).toBe('');
  });

  it.each([
    [0, 0],
    ['3', '3'],
    [-1, ''],
    ['x', ''],
    [null, ''],
  ])('geZero of %j: %j', (value, shown) => expect(new GeZeroPipe().transform(value)).toBe(shown));

  it.each([
    ['160000000012345678', undefined, '160-123456-78'],
    ['160000000000000078', undefined, '160--78'],
    ['12345', 'true', '123--45'],
    ['1234', undefined, '1234'],
    ['160000000012345678', 'false', '160000000012345678'],
    [null, undefined, ''],
  ])('bankAccount of %s, dashes %s: %s', (number, bankAccountShowDashes, text) => {
    TestBed.inject(AppSettings).icParams = { bankAccountShowDashes };
    expect(TestBed.inject(BankAccountPipe).transform(number)).toBe(text);
  });

  it.each([
    [' Željezničar Sarajevo ', 'zeljeznicar-sarajevo'],
    ['Crvena zvezda - Partizan', 'crvena-zvezda---partizan'],
    ['Партизан', 'partizan'],
    ['Љубљана', 'ubana'],
    ['FK_Vojvodina\u00a02', 'fk-vojvodina-2'],
    ['Bayern (M)', 'bayern-m'],
    ['Þór Æ ß', 'thor-ae-ss'],
    ['東京', ''],
    [null, null],
  ])('url of %j: %j', (name, slug) => expect(TestBed.inject(UrlPipe).transform(name)).toBe(slug));

  it('orderBy sorts the list in place, by the next key if the first is equal', () => {
    const list = [
      { sport: 'T', order: 10 },
      { sport: 'S', order: 9 },
      { sport: 'S', order: 10 },
    ];
    const sorted = TestBed.inject(OrderByPipe).transform(list, ['order', 'sport']);
    expect(sorted).toBe(list);
    expect(list.map(({ sport, order }) => sport + order)).toEqual(['S9', 'S10', 'T10']);
  });
});
