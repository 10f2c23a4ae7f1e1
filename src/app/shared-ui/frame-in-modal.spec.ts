import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { afterEach, expect, it, vi } from 'vitest';
import { Modals } from '../core/overlays/modals';
import { OverlayService } from '../core/overlays/overlay-service';
import { FrameInModal } from './frame-in-modal';

afterEach(() => vi.unstubAllGlobals());

it('opens a page only once for repeated taps, and again after it was closed', async () => {
  const closed = Promise.withResolvers<void>();
  const create = vi.fn(async () => ({ present: async () => undefined, onDidDismiss: () => closed.promise }));
  TestBed.configureTestingModule({
    providers: [{ provide: Modals, useValue: { create } }],
  });
  const frames = TestBed.inject(FrameInModal);
  await Promise.all([frames.open('/help'), frames.open('/help')]);
  await frames.open('/help');
  expect(create).toHaveBeenCalledOnce();

  closed.resolve();
  await closed.promise;
  await frames.open('/help');
  expect(create).toHaveBeenCalledTimes(2);
});

it.each([
  ['a lost connection', false, 'page_not_opened', 1],
  // Asks before reloading, because the user may want to finish a form first.
  ['a new release', true, 'page_outdated', 2],
])('shows an alert and keeps the page if %s prevents loading', async (_, isOld, message, buttons) => {
  const alert = vi.fn();
  const create = vi.fn().mockRejectedValue(new Error('404'));
  vi.stubGlobal('fetch', async () => new Response('<script src="main-NEW.js"></script>'));
  const program = document.createElement('script');
  program.type = 'text/plain';
  program.setAttribute('src', isOld ? 'main-OLD.js' : 'main-NEW.js');
  document.head.append(program);
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: Modals, useValue: { create } },
      { provide: OverlayService, useValue: { alert } },
    ],
  });
  await TestBed.inject(FrameInModal).open('/help');
  program.remove();
  expect(alert).toHaveBeenCalledOnce();
  expect(alert.mock.calls[0]![0]).toMatchObject({ message });
  expect(alert.mock.calls[0]![0].buttons?.length ?? 1).toBe(buttons);
});
