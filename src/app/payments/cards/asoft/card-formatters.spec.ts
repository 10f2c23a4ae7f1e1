import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { form } from '@angular/forms/signals';
import { provideTranslateService } from '@ngx-translate/core';
import { expect, it } from 'vitest';
import { FORM_IMPORTS } from '../../../shared-ui/forms/form-imports';
import { CARD_FORMATTERS } from './card-formatters';
import { FormattedInput } from '../formatted-input';

@Component({
  imports: [FORM_IMPORTS, FormattedInput],
  template: `
    <qz-text-field><input [qzFormat]="typing" [formField]="form.text" /></qz-text-field>
  `,
})
class Field {
  typing = CARD_FORMATTERS.cardNumber as (text: string) => string | null;
  readonly form = form(signal({ text: '' }));
}

function open(field: keyof typeof CARD_FORMATTERS) {
  TestBed.configureTestingModule({ providers: [provideTranslateService()] });
  const fixture = TestBed.createComponent(Field);
  fixture.componentInstance.typing = CARD_FORMATTERS[field];
  const input: HTMLInputElement = fixture.nativeElement.querySelector('input');
  /** Types the text at `position`, by default at the caret. */
  const type = async (text: string, position = input.selectionEnd!) => {
    input.setRangeText(text, position, position, 'end');
    input.dispatchEvent(new Event('input'));
    await fixture.whenStable();
  };
  return { fixture, input, type };
}

it.each([
  ['cardNumber', '98910a1-00B0 000002', '9891 0100 B000 0002'],
  ['member', 'Đorđe2 O’Šć.', 'Đorđe OŠć'],
  ['expMonth', '13', '1'],
  ['expMonth', '05', '05'],
  ['expYear', '271', '27'],
  ['expYear', '2030', '30'],
  ['cvv2', '1a2345', '1234'],
] as const)('formats the input of %s: "%s" becomes "%s"', async (field, keys, text) => {
  const { fixture, input, type } = open(field);
  await fixture.whenStable();
  for (const key of keys) await type(key);
  expect([input.value, fixture.componentInstance.form.text().value()]).toEqual([text, text]);
});

it('keeps the position of the caret when text is inserted', async () => {
  const { fixture, input, type } = open('cardNumber');
  await fixture.whenStable();
  await type('9891 0000');
  await type('1', 2);
  expect([input.value, input.selectionEnd]).toEqual(['9819 1000 0', 3]);
  await type('x', 7);
  expect([input.value, input.selectionEnd]).toEqual(['9819 1000 0', 7]);
});
