import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { EmptyState } from '../../../shared-ui/empty-state/empty-state';
import { ModalHeader } from '../../../shared-ui/modal-header/modal-header';
import { GiftsDialog } from '../gifts-dialog';
import { GiftService } from '../gift-service';

/** The gifts that wait for the user. */
@Component({
  selector: 'qz-gifts-modal',
  imports: [EmptyState, ModalHeader, TranslatePipe],
  template: `
    <qz-modal-header [title]="'gifts.title' | translate" (closed)="close()" />
    <ul>
      @for (gift of gifts(); track gift.uuid) {
        <li [class.active]="gift.status === 'ACTIVATED'">
          <strong>{{ gift.name }}</strong>
          <p>{{ gift.description }}</p>
        </li>
      }
    </ul>
    @if (!gifts().length) {
      <qz-empty-state [message]="'gifts.none' | translate" />
    }
  `,
  styleUrl: './gifts-modal.css',
})
export class GiftsModal {
  private readonly all = toSignal(inject(GiftService).getGiftsAsObservable());
  private readonly dialog = inject(GiftsDialog);

  protected readonly gifts = computed(() => (this.all() ?? []).filter(({ status }) => status !== 'USED'));

  protected close(): void {
    void this.dialog.close();
  }
}
