import { Component, computed, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { RouterLink } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { PaymentsEntry } from '../../../chrome/payments-entry';
import type { IUserInfo } from '../../../core/user/user-info';
import { RegistrationHelperService } from '../../../registration/registration-helper-service';
import { IdentityVerification } from '../../../registration/verification/identity-verification';
import { IncodeService } from '../../../registration/verification/incode-service';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { NavService } from '../../../routing/nav-service';
import { MenuEntry } from '../../../shared-ui/menu-entry/menu-entry';
import { type ProfileEntry, profileEntries } from '../profile-entries';

/** The menu with the pages of the account. */
@Component({
  selector: 'qz-user-profile-items',
  imports: [MenuEntry, RouterLink, TranslatePipe],
  template: `
    <nav [attr.aria-label]="'x_profile.popup' | translate">
      @for (entry of entries(); track entry.route) {
        @if (entryActions[entry.route]; as open) {
          <button
            type="button"
            qzMenuEntry
            arrow
            [icon]="entry.icon"
            [selected]="isCurrent(entry)"
            (click)="open()"
          >
            {{ entry.text | translate }}
          </button>
        } @else {
          <a
            qzMenuEntry
            [icon]="entry.icon"
            [selected]="isCurrent(entry)"
            [routerLink]="'/' + addresses[entry.route]"
          >
            {{ entry.text | translate }}
          </a>
        }
      }
    </nav>
  `,
})
export class UserProfileItems {
  readonly userInfo = input<IUserInfo | null>();

  protected readonly addresses = AppNavigationRoutes;
  /** Entries that may require another step first. All others are links. */
  protected readonly entryActions: Partial<Record<ProfileEntry['route'], () => void>> = {
    USER_PAYMENTS: () => this.payments.goToPayinPayout(this.userInfo() ?? {}),
    PROFILE_IDENTITY_VERIFICATION: () => this.navigateToIdentityVerification(),
    FINISH_REGISTRATION: () => void this.registration.initRegistration(),
  };
  protected readonly entries = computed(() =>
    profileEntries({ user: this.userInfo(), checksIdentity: this.incode.isIncodeEnabled() }),
  );

  private readonly payments = inject(PaymentsEntry);
  private readonly registration = inject(RegistrationHelperService);
  private readonly incode = inject(IncodeService);
  private readonly identity = inject(IdentityVerification);
  private readonly navigation = inject(NavService);
  private readonly nav = inject(NavController);
  private readonly current = toSignal(this.navigation.getCurrentRouteUrlAsObservable());

  protected isCurrent({ route }: ProfileEntry): boolean {
    return !!this.current() && this.navigation.isCurrentRoute(AppNavigationRoutes[route]);
  }

  private navigateToIdentityVerification(): void {
    if (this.incode.isIncodeEnabled()) void this.identity.start();
    else void this.nav.navigateForward(`/${AppNavigationRoutes.PROFILE_IDENTITY_VERIFICATION}`);
  }
}
