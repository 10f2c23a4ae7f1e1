import { Location } from '@angular/common';
import { Component, computed, effect, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { Routes } from '@angular/router';
import { first } from 'rxjs';
import { isWebAddress } from '../../core/device/address-scheme';
import { AccessControlService } from '../../core/start/access-control-service';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { Frame } from '../frame/frame';
import { LoadingSpinner } from '../loading-spinner/loading-spinner';

const REASONS = {
  DEVICE_BLOCKED: 'Unfortunately, due to legal reasons, the offer is not available on your device.',
  COUNTRY_BLOCKED: 'Unfortunately, due to legal reasons, the offer is not available in your country.',
};

/**
 * Shown instead of the whole site when the platform blocks the visitor. Has no navigation bar, because no other
 * page is accessible.
 */
@Component({
  selector: 'qz-blocked-access',
  imports: [Frame, LoadingSpinner],
  templateUrl: './blocked-access-page.html',
  styleUrl: './blocked-access-page.css',
})
export class BlockedAccessPage {
  protected readonly restriction = toSignal(
    inject(AccessControlService)
      .getRestrictAccessData()
      .pipe(first((data) => data !== null)),
  );
  protected readonly redirectUrl = computed(() => {
    const address = this.restriction()?.redirectUrl;
    return address && isWebAddress(address) ? address : null;
  });
  protected readonly reason = computed(() => {
    const reason = this.restriction()?.reason;
    return reason === 'DEVICE_BLOCKED' ? REASONS.DEVICE_BLOCKED : REASONS.COUNTRY_BLOCKED;
  });

  constructor() {
    const location = inject(Location);
    // Replace the URL, so that reloading or sharing this page leads to the home page.
    effect(() => {
      if (this.restriction()) location.replaceState(`/${AppNavigationRoutes.HOME}`);
    });
  }
}

export const BlockedAccessPageModule: Routes = [{ path: '', component: BlockedAccessPage }];
