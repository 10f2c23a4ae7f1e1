import { TestBed } from '@angular/core/testing';
import type { ActivatedRouteSnapshot, RouterStateSnapshot } from '@angular/router';
import { expect, it, vi } from 'vitest';
import { PlatformService } from '../core/device/platform-service';
import { AuthStateService } from '../core/session/auth-state-service';
import { DomainService } from '../core/settings/domain-service';
import { IosExternalGameGuard } from './ios-external-game-guard';

it.each([
  ['native iOS app', true, false, ['https://m.example.com/sr/poker-igra?token=t&utkn=u', '_top']],
  ['browser or Android app', false, true, undefined],
])('in the %s (iOS: %s), activates the page of the game: %s', (_where, isIos, opensHere, opened) => {
  const open = vi.spyOn(window, 'open').mockReturnValue(null);
  TestBed.configureTestingModule({
    providers: [{ provide: PlatformService, useValue: { isPlatformIos: () => isIos } }],
  });
  TestBed.inject(DomainService).init('', 'https://m.example.com/', '', '', false);
  TestBed.inject(AuthStateService).setToken('t', null, 'u', null);

  const guard = TestBed.inject(IosExternalGameGuard);
  const target = { url: '/sr/poker-igra' } as RouterStateSnapshot;
  expect(guard.canActivate({} as ActivatedRouteSnapshot, target)).toBe(opensHere);
  expect(open.mock.calls[0]).toEqual(opened);
});
