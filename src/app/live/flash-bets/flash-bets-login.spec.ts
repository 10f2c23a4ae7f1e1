import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { provideTranslateService } from '@ngx-translate/core';
import { expect, it, vi } from 'vitest';
import { LoginHandlerService } from '../../account/login/login-handler-service';
import { OverlayService } from '../../core/overlays/overlay-service';
import { FlashBetsLogin } from './flash-bets-login';

it.each([
  ['stays on the page', '/kero-sports', 1],
  ['has gone back', '/live-offer', 0],
])('user %s: opens the login $2 times', async (_, next, logins) => {
  const router = { url: '/kero-sports' };
  const openLogin = vi.fn();
  const alert = async () => ({ onDidDismiss: async () => (router.url = next) });
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: LoginHandlerService, useValue: { openLogin } },
      { provide: OverlayService, useValue: { alert } },
      { provide: Router, useValue: router },
    ],
  });
  await TestBed.inject(FlashBetsLogin).requestLogin();
  expect(openLogin).toHaveBeenCalledTimes(logins);
});
