import { UpperCasePipe } from '@angular/common';
import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { Routes } from '@angular/router';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { Page } from '../../../chrome/page/page';
import { InAppBrowserService } from '../../../core/device/in-app-browser-service';
import { escapeHtml } from '../../../core/overlays/escape-html';
import { AppSettings } from '../../../core/settings/app-settings';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { UserInfoService } from '../../../core/user/user-info-service';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { SkinElements } from '../../../shared-ui/skin-elements';
import { OwnCode } from '../../own-code/own-code';
import { aVoucherCode, getAVoucherInfo } from '../a-voucher-code';

/** Shows the code that identifies the user's account when they deposit money at a partner's. */
@Component({
  selector: 'qz-a-voucher',
  imports: [SkinElements, OwnCode, Page, TranslatePipe, UpperCasePipe],
  templateUrl: './a-voucher-page.html',
  styleUrl: '../../payment-page.css',
})
export class AVoucherPage {
  private readonly browser = inject(InAppBrowserService);
  private readonly translate = inject(TranslateService);
  private readonly user = toSignal(inject(UserInfoService).getUSerInfoSubs());

  protected readonly menu = `/${AppNavigationRoutes.USER_PAYMENTS}`;
  protected readonly currency = inject(AppSettings).ccyForDisplay;
  protected readonly voucher = getAVoucherInfo(inject(ParameterUtils).getIcParameterValue('aVoucherToken'));
  protected readonly code = computed(() => {
    const [id, userCode] = [this.voucher.aVoucherId, this.user()?.code];
    return id && userCode ? aVoucherCode(id, userCode) : null;
  });
  /** The operator's text contains HTML, but the inserted code must not. */
  protected readonly info = computed(() => {
    const text: string = this.translate.instant('aVoucher__info');
    return text.replace('{{aVoucherCode}}', () => `<b>${escapeHtml(this.code())}</b>`);
  });

  protected openPlaces(address: string): void {
    void this.browser.openExternalLinkInModal(address);
  }
}

export const AVoucherPageModule: Routes = [{ path: '', component: AVoucherPage }];
