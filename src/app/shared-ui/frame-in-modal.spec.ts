import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { Modals } from '../core/overlays/modals';
import { FrameInModal } from './frame-in-modal';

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
