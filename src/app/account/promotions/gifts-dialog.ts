import { Service, inject } from '@angular/core';
import { UserDialogs } from '../../shared-ui/user-dialogs';

/** Opens the dialog with the user's gifts. */
@Service()
export class GiftsDialog {
  private readonly dialogs = inject(UserDialogs);

  async open(): Promise<void> {
    await this.dialogs.open('giftsModal', async () => {
      const { GiftsModal } = await import('bundles/account');
      return {
        component: GiftsModal,
        cssClass: 'custom-modal custom-modal-notifications custom-modal-gifts',
      };
    });
  }
}
