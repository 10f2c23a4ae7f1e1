import { Component, inject } from '@angular/core';
import type { Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import type { Observable } from 'rxjs';
import { Page } from '../../../chrome/page/page';
import { UserRequests } from '../../../core/session/user-requests';
import { perUserSignal } from '../../../core/user/per-user-signal';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { SkinElements } from '../../../shared-ui/skin-elements';
import { GenerateTanService, type TanRecord } from '../generate-tan-service';

/** Shows the user's code for withdrawals, and generates a new one on request. */
@Component({
  selector: 'qz-generate-tan-page',
  imports: [SkinElements, Page, TranslatePipe],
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
  /** Cleared when another user logs in, because the code gives access to the user's money. */
  protected readonly tan = perUserSignal(() => '');

  constructor() {
    // A code that was generated in the meantime is newer.
    void this.loadTan(this.tans.getTan()).then((previous) => this.tan.update((newer) => newer || previous));
  }

  /** Each new code makes the previous ones invalid, so the last response counts. */
  protected async generateTan(): Promise<void> {
    // If the response is lost, the code may still have been generated, so load it.
    const tan = (await this.loadTan(this.tans.generateTan())) || (await this.loadTan(this.tans.getTan()));
    if (tan) this.tan.set(tan);
  }

  private async loadTan(request: Observable<TanRecord | null>): Promise<string> {
    return (await this.userRequests.responseFor(request))?.string ?? '';
  }
}

export const GenerateTanPageModule: Routes = [{ path: '', component: GenerateTanPage }];
