import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { form, required } from '@angular/forms/signals';
import { provideTranslateService } from '@ngx-translate/core';
import { expect, it } from 'vitest';
import { AppSettings } from '../../core/settings/app-settings';
import { AmountInput } from './amount-input';
import { FORM_IMPORTS } from './form-imports';

const TAKEN = 'This name is taken';

@Component({
  imports: [FORM_IMPORTS],
  template: `
    <form [formRoot]="form">
      <qz-text-field><input aria-label="Name" [formField]="form.name" /></qz-text-field>
      <qz-text-field>
        <select aria-label="Town" [formField]="form.town">
          <option value="">-</option>
          <option value="NS">Novi Sad</option>
        </select>
      </qz-text-field>
      <button>Send</button>
    </form>
  `,
})
class Registration {
  readonly model = signal({ name: '', town: '' });
  readonly form = form(
    this.model,
    (path) => {
      required(path.town, { message: 'form.required' });
      required(path.name, { message: 'form.required' });
    },
    { submission: { action: async ({ name }) => ({ kind: 'taken', message: TAKEN, fieldTree: name }) } },
  );
}

it('focuses the first invalid field and shows its error', async () => {
  TestBed.configureTestingModule({ providers: [provideTranslateService()] });
  const fixture = TestBed.createComponent(Registration);
  const page = fixture.nativeElement as HTMLElement;
  document.body.append(page);
  const [name, town] = ['input', 'select'].map((tag) => page.querySelector<HTMLInputElement>(tag)!);
  const faults = () =>
    [name!, town!].map((control) => {
      const id = control.getAttribute('aria-describedby');
      return control.ariaInvalid === 'true' ? document.getElementById(id!)!.textContent : null;
    });
  const send = async () => {
    page.querySelector('button')!.focus();
    page.querySelector('button')!.click();
    await fixture.whenStable();
    return document.activeElement;
  };
  await fixture.whenStable();
  expect(faults()).toEqual([null, null]);

  expect(await send()).toBe(name);
  expect(faults()).toEqual(['form.required', 'form.required']);

  fixture.componentInstance.model.update((typed) => ({ ...typed, name: 'ana' }));
  expect(await send()).toBe(town);
  expect(faults()).toEqual([null, 'form.required']);

  fixture.componentInstance.model.set({ name: 'ana', town: 'NS' });
  expect(await send()).toBe(name);
  expect(faults()).toEqual([TAKEN, null]);
  page.remove();
});

@Component({
  imports: [AmountInput, FORM_IMPORTS],
  template: `
    <qz-text-field><input qzAmount aria-label="Amount" [formField]="form.amount" /></qz-text-field>
  `,
})
class Deposit {
  readonly model = signal<{ readonly amount: number | null }>({ amount: 100 });
  readonly form = form(this.model, (path) => {
    required(path.amount, { message: 'form.required' });
  });
}

async function openDeposit(decimalSign: string) {
  TestBed.configureTestingModule({ providers: [provideTranslateService()] });
  const settings = TestBed.inject(AppSettings);
  settings.parameterValueMap = { B_CURRENCY_DECIMAL_SEPARATOR: { value: decimalSign, level: 'ROOT' } };
  const fixture = TestBed.createComponent(Deposit);
  const field: HTMLInputElement = fixture.nativeElement.querySelector('input');
  const put = async (text: string) => {
    field.value = text;
    field.dispatchEvent(new Event('input'));
    await fixture.whenStable();
    return field.value;
  };
  const leave = async () => {
    field.dispatchEvent(new Event('blur'));
    await fixture.whenStable();
    return [fixture.componentInstance.model().amount, field.value, field.ariaInvalid];
  };
  await fixture.whenStable();
  expect(field.value).toBe('100');
  return { field, put, leave };
}

it.each([
  [',', '12,5', 12.5, '12,50'],
  [',', '12.05', 12.05, '12,05'],
  [',', '12,505', 12.5, '12,50'],
  [',', '12.505', 12505, '12505'],
  [',', '0.500', 0.5, '0,50'],
  [',', '1.000', 1000, '1000'],
  [',', '1.000,50', 1000.5, '1000,50'],
  [',', '1,000.50', 1000.5, '1000,50'],
  [',', '1.250.000', 1_250_000, '1250000'],
  [',', '1.250.0', null, ''],
  ['.', '1.000', 1, '1'],
  ['.', '1,000', 1000, '1000'],
  ['.', '1.000,50', 1000.5, '1000.50'],
  [',', '-40', 40, '40'],
  [',', '2e3 RSD', 23, '23'],
  [',', '1.500 din.', 1500, '1500'],
  [',', ',', null, ''],
  [',', '', null, ''],
])('with %j as the decimal separator, parses %j as %j', async (decimalSign, amount, value, shown) => {
  const { field, put, leave } = await openDeposit(decimalSign);
  await put('');
  for (const key of amount) await put(field.value + key);
  expect(await leave()).toEqual([value, shown, value === null ? 'true' : null]);
});

it('accepts a pasted amount with its currency, and lets the user replace its first digit', async () => {
  const { put, leave } = await openDeposit(',');
  for (const currency of ['RSD', 'din.', 'ден.']) {
    await put('');
    expect(await put(`12.500,00 ${currency}`)).toBe('12.500,00');
  }
  for (const text of ['1.500', '.500', '2.500']) expect(await put(text)).toBe(text);
  expect(await leave()).toEqual([2500, '2500', null]);
  for (const text of ['1.000,', '1.,']) expect(await put(text)).toBe(text);
  expect(await leave()).toEqual([1, '1', null]);
});
