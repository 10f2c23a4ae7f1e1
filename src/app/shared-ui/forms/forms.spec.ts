import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { form, required } from '@angular/forms/signals';
import { provideTranslateService } from '@ngx-translate/core';
import { expect, it } from 'vitest';
import { FORM_PARTS } from './form-parts';

const TAKEN = 'This name is taken';

@Component({
  imports: [FORM_PARTS],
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

it('leads to the first refused field, which says what is wrong with it', async () => {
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
