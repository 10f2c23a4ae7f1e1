import { TestBed } from '@angular/core/testing';
import { NavigationEnd, Router } from '@angular/router';
import { Subject } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { ImageEntry } from '../../core/images/image-records';
import { Modals } from '../../core/overlays/modals';
import { LandingPromoHandlerService } from './landing-promo-handler-service';

const form = document.createElement('form');
beforeEach(() => vi.useFakeTimers());
afterEach(() => {
  form.remove();
  vi.useRealTimers();
});

it('greets nobody over a form, but on the next page that has none', async () => {
  const events = new Subject<unknown>();
  const create = vi.fn(async () => ({ onDidDismiss: async () => {}, present: async () => {} }));
  TestBed.configureTestingModule({
    providers: [
      { provide: Modals, useValue: { create } },
      { provide: Router, useValue: { events } },
    ],
  });
  form.checkVisibility = () => true;
  document.body.append(form);
  const opened = TestBed.inject(LandingPromoHandlerService).openPromoImage([
    { iImage: { id: 1 } } as ImageEntry,
  ]);
  events.next(new NavigationEnd(1, '/sr/finish-registration', '/sr/finish-registration'));
  await vi.advanceTimersByTimeAsync(1000);
  expect(create).not.toHaveBeenCalled();
  form.checkVisibility = () => false;
  events.next(new NavigationEnd(2, '/sr/home', '/sr/home'));
  await vi.advanceTimersByTimeAsync(1000);
  await opened;
  expect(create).toHaveBeenCalledOnce();
});
