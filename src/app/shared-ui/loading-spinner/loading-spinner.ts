import { Component, inject, input } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TranslatePipe } from '@ngx-translate/core';
import { ViewTypeService } from '../../core/view-type/view-type-service';

/** Spinner over a page that is loading. */
@Component({
  selector: 'qz-loading-spinner',
  imports: [IonSpinner, TranslatePipe],
  template: `
    @if (showPleaseWait()) {
      <p>{{ 'global.please_wait' | translate }}</p>
    }
    <ion-spinner
      name="dots"
      [class.large]="viewType() === 'DESKTOP'"
      [attr.aria-hidden]="showPleaseWait()"
      [attr.aria-label]="'global.please_wait' | translate"
    />
  `,
  styleUrl: './loading-spinner.css',
  host: { role: 'status', 'aria-live': 'polite' },
})
export class LoadingSpinner {
  readonly showPleaseWait = input(false);

  protected readonly viewType = inject(ViewTypeService).viewType;
}
