import { Component, effect, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { AccountStatusHub } from '../../../account/notifications/account-status-hub';
import { UserInfoService } from '../../../core/user/user-info-service';
import { IdentificationStatus } from '../../../core/user/user-status';
import { RegistrationHelperService } from '../../../registration/registration-helper-service';

interface Step {
  readonly title: 'check_data' | 'finish_verification' | 'title.finish_registration';
  readonly color: 'secondary' | 'tertiary';
}

const CHECK_DATA: Step = { title: 'check_data', color: 'tertiary' };
const VERIFY: Step = { title: 'finish_verification', color: 'tertiary' };
const FINISH: Step = { title: 'title.finish_registration', color: 'secondary' };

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
      if (user) this.step.set(stepAfter(user.identificationStatus));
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

function stepAfter(status: number | null | undefined): Step {
  if (status === IdentificationStatus.VERIFIED) return CHECK_DATA;
  return status === IdentificationStatus.REQUIRED ? VERIFY : FINISH;
}
