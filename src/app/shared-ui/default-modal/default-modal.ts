import { Component, computed, inject, input } from '@angular/core';
import { Modals } from '../../core/overlays/modals';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { ModalHeader } from '../modal-header/modal-header';

/**
 * Dialog with a message and a button. Its texts may be translation keys. Callers mark these with `_` of the
 * translation library, so that the check of the language files finds them.
 */
@Component({
  selector: 'qz-default-modal',
  imports: [ModalHeader, TranslatePipe],
  templateUrl: './default-modal.html',
  styleUrl: './default-modal.css',
  host: { '[class]': "actionFailed() ? 'action-failed' : 'action-not-failed'" },
})
export class DefaultModal {
  readonly title = input<string>();
  readonly message = input<string>();
  /** HTML to show instead of the message. Angular sanitizes it. */
  readonly insertHTML = input<string | null>(null);
  readonly buttonTitle = input<string>();
  readonly showCancel = input(false);
  readonly showHeader = input(false);
  /** If set, the confirm button also opens the home page. */
  readonly backToHome = input<boolean>();
  readonly actionFailed = input(false);

  protected readonly confirmText = computed(() => this.buttonTitle() || 'global.all-right');
  private readonly modals = inject(Modals);
  private readonly nav = inject(NavController);
  private readonly parameters = inject(ParameterUtils);

  getTelephoneForHelp(): string | null | undefined {
    return this.parameters.getIcParameterValue('externalLinks.telephone');
  }

  protected async confirm(): Promise<void> {
    if (this.backToHome()) await this.nav.navigateBack('/').catch(() => false);
    await this.modals.dismiss({ confirm: true });
  }

  protected close(): void {
    void this.modals.dismiss();
  }
}
