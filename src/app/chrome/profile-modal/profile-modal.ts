import { Component, type ElementRef, afterNextRender, inject, output, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { UserInfoService } from '../../core/user/user-info-service';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { AccountCard } from '../account-card/account-card';

/** Popup of the profile button on desktops. */
@Component({
  selector: 'qz-profile-modal',
  imports: [AccountCard, TranslatePipe],
  template: `
    <div
      #card
      class="qz-profile-modal-popup"
      role="dialog"
      tabindex="-1"
      [attr.aria-label]="'x_profile.popup' | translate"
    >
      <qz-account-card (loggedOut)="closeModal.emit()">
        <button type="button" class="qz-button qz-main-button" (click)="openProfile()">
          {{ 'profile.popup' | translate }}
        </button>
      </qz-account-card>
    </div>
  `,
  styleUrl: './profile-modal.css',
  host: {
    '(keydown.escape)': 'closeModal.emit()',
    '(focusout)': 'closeOnFocusLoss($event)',
    '(click)': 'closeOnOutsideClick($event)',
  },
})
export class ProfileModal {
  readonly closeModal = output<void>();

  private readonly user = toSignal(inject(UserInfoService).getUSerInfoSubs());
  private readonly nav = inject(NavController);
  private readonly card = viewChild.required<ElementRef<HTMLElement>>('card');

  constructor() {
    afterNextRender(() => this.card().nativeElement.focus());
  }

  protected openProfile(): void {
    const isUnfinished = this.user()?.registrationStatus != null;
    const { PROFILE_TICKETS, USER_PAYMENTS } = AppNavigationRoutes;
    void this.nav.navigateForward(`/${isUnfinished ? PROFILE_TICKETS : USER_PAYMENTS}`);
    this.closeModal.emit();
  }

  /** Closes the popup on a click outside its card. The host element covers the whole page. */
  protected closeOnOutsideClick({ target }: Event): void {
    if (!this.card().nativeElement.contains(target as Node)) this.closeModal.emit();
  }

  /** Closes the popup when the keyboard focus leaves it. */
  protected closeOnFocusLoss({ relatedTarget }: FocusEvent): void {
    const next = relatedTarget as Node | null;
    if (next && !this.card().nativeElement.contains(next)) this.closeModal.emit();
  }
}
