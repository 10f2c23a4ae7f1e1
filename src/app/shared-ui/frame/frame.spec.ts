import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { Modals } from '../../core/overlays/modals';
import { provideTranslateService } from '@ngx-translate/core';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { Frame } from './frame';

describe('Frame', () => {
  const dismiss = vi.fn();
  let fixture: ComponentFixture<Frame>;
  const frame = () => (fixture.nativeElement as HTMLElement).querySelector('iframe');

  async function show(inputs: Record<string, unknown>): Promise<void> {
    for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
    await fixture.whenStable();
  }

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [provideTranslateService(), { provide: Modals, useValue: { dismiss } }],
    });
    fixture = TestBed.createComponent(Frame);
  });

  it.each([
    ['https://site.example/rules?lang=sr', 'https://site.example/rules?lang=sr'],
    ['/assets/help.html', 'http://localhost:3000/assets/help.html'],
    ['javascript:alert(1)', undefined],
    ['data:text/html,x', undefined],
    ['', undefined],
    [undefined, undefined],
  ])('for the URL %s, shows %s in the iframe', async (url, framed) => {
    await show({ url });
    expect(frame()?.src).toBe(framed);
  });

  it('sends the session to the loaded page, and only to its origin', async () => {
    await show({ url: 'https://site.example/game' });
    const page = frame()!;
    await show({ sessionId: 's1', userUuid: 'u1' });
    expect(frame()).toBe(page);

    const postMessage = vi.spyOn(page.contentWindow!, 'postMessage').mockReturnValue();
    vi.useFakeTimers();
    page.dispatchEvent(new Event('load'));
    vi.advanceTimersByTime(999);
    expect(postMessage).not.toHaveBeenCalled();
    vi.advanceTimersByTime(1);
    vi.useRealTimers();
    expect(postMessage).toHaveBeenCalledExactlyOnceWith(
      { sessionId: 's1', userUuid: 'u1' },
      'https://site.example',
    );
  });

  it('closes its dialog, unless the button is hidden', async () => {
    await show({ url: 'https://site.example' });
    fixture.nativeElement.querySelector('button').click();
    expect(dismiss).toHaveBeenCalledOnce();
    await show({ hideCloseButton: true });
    expect(fixture.nativeElement.querySelector('button')).toBeNull();
  });
});
