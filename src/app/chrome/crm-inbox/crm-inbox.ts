import { Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { pageGlobals } from '../../outside/page-elements';

/** Opens the inbox of the outside CRM, which counts its messages here by itself. */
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

  /** Without its script the button does nothing. */
  protected toggleInbox(): void {
    const crm = pageGlobals()['FasttrackCrm'] as { toggleInbox?(): void } | undefined;
    crm?.toggleInbox?.();
  }
}
