import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { afterEach, expect, it, vi } from 'vitest';
import { Modals } from '../core/overlays/modals';
import { OverlayService } from '../core/overlays/overlay-service';
import { FrameInModal } from './frame-in-modal';

afterEach(() => vi.unstubAllGlobals());

it('shows a page once, however often its link is tapped, and again when it was closed', async () => {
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
  ['the connection', false, 'page_not_opened', 1],
  // The user may have to finish a form before he loads it anew.
  ['a new release', true, 'page_outdated', 2],
])('says what %s has kept away, and leaves the page as it is', async (_, isOld, message, buttons) => {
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
