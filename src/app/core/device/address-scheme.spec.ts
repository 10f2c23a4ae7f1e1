/*
 * Checks how addresses are sorted into web pages, scripts and everything else, using both
 * functions on each address.
 */
import { describe, expect, it } from 'vitest';
import { isWebAddress, runsScript } from './address-scheme';

describe('address schemes', () => {
  it.each([
    ['https://site.example/a?b=c#d', 'web'],
    ['HTTP://site.example', 'web'],
    ['/sr/home', 'web'],
    ['promo.html?next=javascript:', 'web'],
    ['//site.example/a', 'web'],
    ['javascript:alert(1)', 'script'],
    [' \u0001JavaScript:alert(1)', 'script'],
    ['java\n\tscript:alert(1)', 'script'],
    ['vbscript:msgbox', 'script'],
    ['data:text/html,<script>alert(1)</script>', 'other'],
    ['blob:https://site.example/1', 'other'],
    ['tel:+381110000000', 'other'],
    ['https://', 'other'],
  ])('recognizes %j as: %s', (address, kind) => {
    expect([isWebAddress(address), runsScript(address)]).toEqual([kind === 'web', kind === 'script']);
  });
});
