import { Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { pageGlobals } from '../../third-party/page-elements';

/** Opens the inbox of the external CRM. The CRM's script writes the number of messages into the badge. */
@Component({
  selector: 'qz-crm-inbox',
  imports: [TranslatePipe],
  template: `
    @if (isEnabled) {
      <button
        type="button"
        class="qz-icon-button icon-inbox"
        [attr.aria-label]="'l_notification.bar.title' | translate"
        (click)="toggleInbox()"
      >
        <span id="ft-crm-inbox-badge" class="qz-badge"></span>
      </button>
    }
  `,
})
export class CrmInbox {
  private readonly parameters = inject(ParameterUtils);
  protected readonly isEnabled =
    this.parameters.isIcParameterOn('enableFastTrackRichInbox') &&
    !!this.parameters.getParameterValue('B_USE_FAST_TRACK');

  /** Does nothing until the CRM's script is loaded. */
  protected toggleInbox(): void {
    const crm = pageGlobals()['FasttrackCrm'] as { toggleInbox?(): void } | undefined;
    crm?.toggleInbox?.();
  }
}
