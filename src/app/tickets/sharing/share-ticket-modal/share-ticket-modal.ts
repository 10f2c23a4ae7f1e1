import { Component, inject, input, signal } from '@angular/core';
import { MenuController } from '@ionic/angular/menu-controller';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { Modals } from '../../../core/overlays/modals';
import { OverlayService } from '../../../core/overlays/overlay-service';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { LoadingSpinner } from '../../../shared-ui/loading-spinner/loading-spinner';
import { ModalHeader } from '../../../shared-ui/modal-header/modal-header';
import { TicketVeloraSharingService } from '../ticket-velora-sharing-service';

/** What the community answers by its number, and whether the user is shown the way to it. */
const OUTCOMES = {
  1002: ['share.ticket.exist.in.pool.error.message', true],
  1003: ['share.ticket.first.time.in.pool.error.message', true],
  ok: ['share.ticket.successfull.message', true],
  failed: ['share.ticket.error.message', false],
} as const;

/** Publishes an open ticket to the community, with what its player thinks of it. */
@Component({
  selector: 'qz-share-ticket-modal',
  imports: [LoadingSpinner, ModalHeader, TranslatePipe],
  template: `
    <qz-modal-header [title]="'share.button.open.ticket' | translate" (closed)="close()" />
    <div class="qz-dialog-body">
      <textarea
        #analysis
        rows="5"
        [disabled]="isSharing()"
        [placeholder]="'share.ticket.modal.analysis.text' | translate"
        [attr.aria-label]="'share.ticket.modal.analysis.text' | translate"
      ></textarea>
      @if (isSharing()) {
        <qz-loading-spinner />
      } @else {
        <button type="button" class="qz-button qz-main-button" (click)="share(analysis.value)">
          {{ 'share.ticket.open.ticket.button' | translate }}
        </button>
      }
    </div>
  `,
})
export class ShareTicketModal {
  readonly ticketCode = input.required<string>();
  readonly ticketStatus = input(0);
  readonly userId = input<string>();

  protected readonly isSharing = signal(false);
  private readonly sharing = inject(TicketVeloraSharingService);
  private readonly modals = inject(Modals);
  private readonly overlays = inject(OverlayService);
  private readonly translate = inject(TranslateService);
  private readonly viewType = inject(ViewTypeService);
  private readonly menus = inject(MenuController);
  private readonly nav = inject(NavController);

  protected share(analysis: string): void {
    this.isSharing.set(true);
    this.sharing
      .shareTicket(this.userId(), this.ticketCode(), this.ticketStatus(), null, analysis)
      .subscribe({
        next: (answer) => this.tell(answer?.message === 'success' ? 'ok' : 'failed'),
        error: ({ error }) => {
          const code = Number(error?.error ?? error);
          this.tell(code === 1002 || code === 1003 ? code : 'failed');
        },
      });
  }

  protected close(): void {
    void this.modals.dismiss();
  }

  private tell(outcome: keyof typeof OUTCOMES): void {
    const [key, leadsThere] = OUTCOMES[outcome];
    this.isSharing.set(false);
    const community = {
      text: this.translate.instant('tiket.velora.button'),
      handler: () => this.openCommunity(),
    };
    void this.overlays.alert({
      header: this.translate.instant('ticket.velora.header'),
      message: this.translate.instant(key),
      buttons: [
        { text: 'OK', role: 'cancel', handler: () => this.close() },
        ...(leadsThere ? [community] : []),
      ],
    });
  }

  private openCommunity(): void {
    if (!this.viewType.isViewTypeMobile()) return;
    void this.menus.close('ticketMenu');
    void this.nav.navigateForward(`/${AppNavigationRoutes.TIKET_VELORA}`);
    this.close();
  }
}
