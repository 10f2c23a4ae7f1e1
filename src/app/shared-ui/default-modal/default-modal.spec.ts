import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { Modals } from '../../core/overlays/modals';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslateService, provideTranslateService } from '@ngx-translate/core';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { DefaultModal } from './default-modal';

describe('DefaultModal', () => {
  const dismiss = vi.fn();
  const navigateBack = vi.fn();
  let fixture: ComponentFixture<DefaultModal>;

  async function show(inputs: Record<string, unknown>): Promise<HTMLElement> {
    for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
    await fixture.whenStable();
    return fixture.nativeElement;
  }
  const texts = (modal: HTMLElement) =>
    [...modal.querySelectorAll('h2, .text, button')].map(({ textContent }) => textContent.trim());

  beforeEach(() => {
    vi.clearAllMocks();
    navigateBack.mockResolvedValue(true);
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: Modals, useValue: { dismiss } },
        { provide: NavController, useValue: { navigateBack } },
      ],
    });
    const translate = TestBed.inject(TranslateService);
    translate.setTranslation('en', { 'global.all-right': 'OK', 'global.cancel': 'Cancel', no: 'Not found' });
    translate.use('en');
    fixture = TestBed.createComponent(DefaultModal);
  });

  it.each([
    [{ message: 'no' }, ['Not found', 'OK']],
    [
      { title: 'Sorry', message: 'no', buttonTitle: 'Fine', showCancel: true },
      ['Sorry', 'Not found', 'Fine', 'Cancel'],
    ],
    [{ message: 'no', insertHTML: '<b>Gone</b>' }, ['Gone', 'OK']],
    [{ title: 'Sorry', message: 'no', showHeader: true }, ['Sorry', '', 'Not found', 'OK']],
  ])('shows the texts of %j', async (inputs, expected) => {
    expect(texts(await show(inputs))).toEqual(expected);
  });

  it('opens the home page before it closes, and closes even if that fails', async () => {
    navigateBack.mockRejectedValue(new Error('no route'));
    const modal = await show({ message: 'no', backToHome: true });
    modal.querySelector('button')!.click();
    await vi.waitFor(() => expect(dismiss).toHaveBeenCalledExactlyOnceWith({ confirm: true }));
    expect(navigateBack).toHaveBeenCalledExactlyOnceWith('/');
  });

  it('closes without a result if the user cancels', async () => {
    const modal = await show({ message: 'no', showCancel: true });
    modal.querySelectorAll('button')[1]!.click();
    expect(dismiss).toHaveBeenCalledExactlyOnceWith();
  });
});
