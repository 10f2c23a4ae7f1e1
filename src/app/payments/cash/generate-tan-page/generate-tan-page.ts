import { Component, inject } from '@angular/core';
import type { Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import type { Observable } from 'rxjs';
import { Page } from '../../../chrome/page/page';
import { UserRequests } from '../../../core/session/user-requests';
import { ofUser } from '../../../core/user/of-user';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { Named } from '../../../shared-ui/named';
import { GenerateTanService, type TanRecord } from '../generate-tan-service';

/** The user's code for payouts, which he can replace by a new one. */
@Component({
  selector: 'qz-generate-tan-page',
  imports: [Named, Page, TranslatePipe],
  template: `
    <qz-page isForm [backTo]="menu" [title]="'nx_payout.generate.tan' | translate">
      <qz-generate-tan>
        <section class="qz-card">
          <p>{{ 'profile_tan.tan_message' | translate }}</p>
          <p class="tan">
            <small>{{ 'nx_profile_generate_tan.current_tan' | translate }}:</small>
            <output>{{ tan() }}</output>
          </p>
          <button type="button" class="qz-button qz-main-button qz-wide-button" (click)="generateTan()">
            {{ 'payout.generate.tan' | translate }}
          </button>
        </section>
      </qz-generate-tan>
    </qz-page>
  `,
  styleUrls: ['../../payment-page.css', './generate-tan-page.css'],
})
export class GenerateTanPage {
  private readonly tans = inject(GenerateTanService);
  private readonly userRequests = inject(UserRequests);

  protected readonly menu = `/${AppNavigationRoutes.USER_PAYMENTS}`;
  /** Whoever has it can take the money of its user. */
  protected readonly tan = ofUser(() => '');

  constructor() {
    // One that was made before this answer came has taken its place.
    void this.ask(this.tans.getTan()).then((known) => this.tan.update((newer) => newer || known));
  }

  /** The last answer counts: each new code makes the ones before it worthless. */
  protected async generateTan(): Promise<void> {
    // One whose answer is lost may have been made all the same.
    const made = (await this.ask(this.tans.generateTan())) || (await this.ask(this.tans.getTan()));
    if (made) this.tan.set(made);
  }

  private async ask(request: Observable<TanRecord | null>): Promise<string> {
    return (await this.userRequests.answerFor(request))?.string ?? '';
  }
}

export const GenerateTanPageModule: Routes = [{ path: '', component: GenerateTanPage }];
