import { Component, inject, signal } from '@angular/core';
import { form } from '@angular/forms/signals';
import type { Routes } from '@angular/router';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { Page } from '../../../chrome/page/page';
import { InAppBrowserService } from '../../../core/device/in-app-browser-service';
import { UserRequests } from '../../../core/session/user-requests';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { perUserSignal } from '../../../core/user/per-user-signal';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { FORM_IMPORTS } from '../../../shared-ui/forms/form-imports';
import { SendButton } from '../../../shared-ui/forms/send-button';
import { Frame } from '../../../shared-ui/frame/frame';
import { UserDialogs } from '../../../shared-ui/user-dialogs';
import { TiziService } from '../tizi-service';

/** Opens the user's wallet. The platform creates a new address for each visit. */
@Component({
  selector: 'qz-tizi-transfer-page',
  imports: [FORM_IMPORTS, Frame, Page, SendButton, TranslatePipe],
  templateUrl: './tizi-page.html',
  styleUrl: '../../payment-page.css',
})
export class TiziPage {
  private readonly browser = inject(InAppBrowserService);
  private readonly dialogs = inject(UserDialogs);
  private readonly tizi = inject(TiziService);
  private readonly translate = inject(TranslateService);
  private readonly userRequests = inject(UserRequests);
  private readonly tiziDescription = inject(ParameterUtils).getIcParameterValue('tiziDescription');

  protected readonly menu = `/${AppNavigationRoutes.USER_PAYMENTS}`;
  protected readonly viewType = inject(ViewTypeService).viewType;
  protected readonly description = this.tiziDescription
    ? this.tiziDescription + this.translate.getCurrentLang()
    : null;
  /**
   * The address of the wallet. Browsers may block a window that opens some time after the tap, so the user can
   * open it with another tap.
   */
  protected readonly wallet = perUserSignal<string | null>(() => null);
  protected readonly form = form(signal({}), { submission: { action: () => this.handleTiziRedirect() } });

  protected openDescription(): void {
    if (this.description) void this.browser.openExternalLinkInModal(this.description);
  }

  private async handleTiziRedirect(): Promise<void> {
    const response = await this.userRequests.responseFor(this.tizi.getTiziRequestUrl());
    if (response === undefined) return;
    this.wallet.set(response?.data ?? null);
    if (response?.data) this.browser.openExternalLinkInDefaultBrowser(response.data);
    else await this.dialogs.ask({ message: response?.message || this.translate.instant('global.error') });
  }
}

export const TiziTransferPageModule: Routes = [{ path: '', component: TiziPage }];
