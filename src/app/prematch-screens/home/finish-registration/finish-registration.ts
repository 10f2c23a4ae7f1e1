import { Component, effect, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { AccountStatusHub } from '../../../account/notifications/account-status-hub';
import { UserInfoService } from '../../../core/user/user-info-service';
import { IdentificationStatus } from '../../../core/user/user-status';
import { RegistrationHelperService } from '../../../registration/registration-helper-service';

const CHECK_DATA = { title: 'check_data', color: 'tertiary' } as const;
const STEPS = {
  [IdentificationStatus.VERIFIED]: CHECK_DATA,
  [IdentificationStatus.REQUIRED]: { title: 'finish_verification', color: 'tertiary' },
} as const;
const FINISH = { title: 'title.finish_registration', color: 'secondary' } as const;

type Step = typeof CHECK_DATA | typeof FINISH | (typeof STEPS)[keyof typeof STEPS];

/** Button that opens the next step of an unfinished registration. */
@Component({
  selector: 'qz-finish-registration-item',
  imports: [TranslatePipe],
  template: `
    <button type="button" [class]="step().color" (click)="continueRegistration()">
      <span class="icon-user" aria-hidden="true"></span>
      <span class="title">{{ step().title | translate }}</span>
      <span class="icon-arrow-right" aria-hidden="true"></span>
    </button>
  `,
  styleUrl: './finish-registration.css',
})
export class FinishRegistrationItem {
  protected readonly step = signal<Step>(FINISH);
  private readonly user = toSignal(inject(UserInfoService).getUSerInfoSubs());
  private readonly registration = inject(RegistrationHelperService);

  constructor() {
    effect(() => {
      const user = this.user();
      if (user) this.step.set(STEPS[user.identificationStatus as keyof typeof STEPS] ?? FINISH);
    });
    inject(AccountStatusHub)
      .blinkingStatus.pipe(takeUntilDestroyed())
      .subscribe((type) => {
        if (type === 'ICUSER_IDENTIFICATION_STATUS_CHANGE') this.step.set(CHECK_DATA);
      });
  }

  protected continueRegistration(): void {
    void this.registration.initRegistration();
  }
}
