import { Component, inject } from '@angular/core';
import type { Routes } from '@angular/router';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { Frame } from '../../shared-ui/frame/frame';
import { Page } from '../page/page';

/** The operator's page with the download links of the app, in an iframe. */
@Component({
  selector: 'qz-download',
  imports: [Frame, Page],
  template: `
    <qz-page showBack>
      @if (address) {
        <qz-iframe [url]="address" [hideCloseButton]="true" />
      }
    </qz-page>
  `,
})
export class DownloadPage {
  protected readonly address = inject(ParameterUtils).getIcParameterValue('externalLinks.download');
}

export const DownloadPageModule: Routes = [{ path: '', component: DownloadPage }];
