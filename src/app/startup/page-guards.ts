import { inject } from '@angular/core';
import type { ActivatedRouteSnapshot, GuardResult, RouterStateSnapshot } from '@angular/router';
import { PinPokerGuard } from '../casino/poker/pin-poker-guard';
import { AmlService } from '../registration/aml/aml-service';
import { IncodeGuardService } from '../registration/verification/incode-guard-service';
import { IosExternalGameGuard } from '../routing/ios-external-game-guard';

type PageGuard = (
  route: ActivatedRouteSnapshot,
  state: RouterStateSnapshot,
) => GuardResult | Promise<GuardResult>;

export const amlGuard: PageGuard = () => inject(AmlService).amlGuard();

export const incodeGuard: PageGuard = () => inject(IncodeGuardService).incodeGuard();

export const iosExternalGameGuard: PageGuard = (route, state) =>
  inject(IosExternalGameGuard).canActivate(route, state);

export const pinPokerGuard: PageGuard = () => inject(PinPokerGuard).canActivate();
