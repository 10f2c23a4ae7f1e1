import { TestBed } from '@angular/core/testing';
import { describe, expect, it, vi } from 'vitest';
import { ToastEventType, ToastService } from '../core/hubs/toast-service';
import { OverlayService } from '../core/overlays/overlay-service';
import { ToastInfoService } from './toast-info-service';

describe('ToastInfoService', () => {
  it.each([
    ['TIP_TYPE', { duration: 0 }, 'toast', { position: 'top', duration: 2000, message: 'Hi' }],
    [
      'NOTIFICATION',
      { duration: 500, color: 'danger' },
      'toast',
      { duration: 500, color: 'danger', buttons: [{ text: 'X', role: 'cancel' }] },
    ],
    ['MAX_NUM_OF_MATCHES_ON_TICKET', {}, 'alert', { header: '', subHeader: 'Hi' }],
    ['JACKPOT', { duration: 10 }, null, {}],
    ['ERROR', {}, null, {}],
  ] as const)('handles a message of type %s', (kind, more, shownAs, options) => {
    const overlays = { toast: vi.fn(), alert: vi.fn() };
    TestBed.configureTestingModule({ providers: [{ provide: OverlayService, useValue: overlays }] });
    TestBed.inject(ToastInfoService).initToastMessages();
    TestBed.inject(ToastService).pushNewToastMessage({
      eventType: ToastEventType[kind],
      message: 'Hi',
      ...more,
    });
    for (const method of ['toast', 'alert'] as const) {
      expect(overlays[method].mock.calls).toEqual(
        method === shownAs ? [[expect.objectContaining(options)]] : [],
      );
    }
  });
});
