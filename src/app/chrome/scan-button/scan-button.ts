import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { SearchService } from '../../offer-data/search/search-service';
import { SnapOddsService } from '../../prematch-screens/snap-odds-service';
import { AppNavigationRoutes } from '../../routing/named-routes';

/**
 * Button in search fields that opens the camera to find a match on a screen or on paper. Hidden if there is no
 * scanner.
 */
@Component({
  selector: 'qz-scan-button',
  imports: [TranslatePipe],
  template: `
    @if (isEnabled && isReady()) {
      <button
        type="button"
        class="qz-icon-button icon-camera"
        [attr.aria-label]="'snap_odds.scan' | translate"
        (click)="goToSnap()"
      ></button>
    }
  `,
})
export class ScanButton {
  private readonly scanner = inject(SnapOddsService);
  private readonly search = inject(SearchService);
  private readonly nav = inject(NavController);

  protected readonly isEnabled = this.scanner.isEnabled();
  protected readonly isReady = toSignal(this.scanner.isReadyAsObservable());

  protected goToSnap(): void {
    this.search.clearSearch();
    void this.nav.navigateForward(`/${AppNavigationRoutes.SNAP_ODDS}`);
  }
}
