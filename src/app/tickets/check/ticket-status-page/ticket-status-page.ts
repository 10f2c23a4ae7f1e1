import { Component, inject, signal } from '@angular/core';
import { type FieldTree, form, maxLength, minLength, pattern, required } from '@angular/forms/signals';
import type { Routes } from '@angular/router';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { Page } from '../../../chrome/page/page';
import { UtilsService } from '../../../core/device/utils-service';
import { Modals } from '../../../core/overlays/modals';
import { OverlayService } from '../../../core/overlays/overlay-service';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import { FORM_IMPORTS } from '../../../shared-ui/forms/form-imports';
import type { ITicket } from '../../played/played-ticket';
import { TicketStatus } from '../ticket-status/ticket-status';
import { TicketStatusService } from '../ticket-status-service';

const PIN_LENGTH = 4;

/** Page where anybody can look up a ticket by its printed code and PIN, or by its QR code. */
@Component({
  selector: 'qz-ticket-status-page',
  imports: [FORM_IMPORTS, Page, TicketStatus, TranslatePipe],
  templateUrl: './ticket-status-page.html',
  styleUrl: './ticket-status-page.css',
})
export class TicketStatusPage {
  protected readonly typed = signal({ code: '', pin: '' });
  protected readonly ticketStatusForm = form(
    this.typed,
    (path) => {
      required(path.code);
      required(path.pin);
      pattern(path.pin, /^[0-9]*$/);
      minLength(path.pin, PIN_LENGTH);
      maxLength(path.pin, PIN_LENGTH);
    },
    { submission: { action: () => this.saveForm() } },
  );
  protected readonly hasTicket = signal<boolean | null>(null);
  protected readonly ticket = signal<ITicket | null>(null);
  protected readonly ticketScanned = signal(false);
  protected readonly viewType = inject(ViewTypeService).viewType;
  protected readonly isBrowser = !inject(UtilsService).isNative();
  private readonly ticketStatus = inject(TicketStatusService);
  private readonly modals = inject(Modals);
  private readonly overlays = inject(OverlayService);
  private readonly translate = inject(TranslateService);

  protected markOf(field: FieldTree<string>): string {
    const state = field();
    if (!state.touched() || !state.dirty()) return '';
    return state.valid() ? 'icon-ok' : 'icon-error';
  }

  protected async saveForm(): Promise<void> {
    try {
      const response = await firstValueFrom(this.ticketStatus.getTicketByPinCode(this.typed()));
      const isFound = response.status !== 'ERROR';
      this.show(response.ticket, isFound);
      if (isFound) this.ticketScanned.set(true);
      else this.showErrorAlert(response.msg ?? '');
    } catch (error) {
      this.fail(error);
    }
  }

  protected async scanBarCode(): Promise<void> {
    const modal = await this.modals.open(async () => {
      const { BarcodeScanModal } = await import('bundles/tickets');
      return {
        component: BarcodeScanModal,
        componentProps: { formats: ['QR_CODE'], lensFacing: 'BACK' },
        cssClass: 'barcode-scanner-modal',
        showBackdrop: false,
        animated: false,
      };
    });
    const scanned = await modal?.onDidDismiss<{ readonly barcode?: string }>();
    // The QR code contains the address of the ticket's page, which ends with the uuid.
    const uuid = scanned?.data?.barcode?.split('/').at(-1);
    if (uuid) await this.findByUuid(uuid);
  }

  private async findByUuid(uuid: string): Promise<void> {
    try {
      const response = await firstValueFrom(this.ticketStatus.getTicketByUuid(uuid));
      const isFound = !!response?.ITicket && response.ITicket.creationDate != null;
      this.ticketScanned.set(true);
      this.show(response?.ITicket, isFound);
      if (!isFound) this.showErrorAlert(this.translate.instant('tstatus.no_ticket'));
    } catch (error) {
      this.fail(error);
    }
  }

  private show(ticket: ITicket | null | undefined, isFound: boolean): void {
    this.hasTicket.set(isFound);
    this.ticket.set(ticket ?? null);
  }

  private showErrorAlert(message: string): void {
    const header = this.translate.instant('tstatus.error_dialog_header');
    void this.overlays.alert({ header, message });
  }

  /** Shows an error and keeps the ticket that was found before. */
  private fail(error: unknown): void {
    console.warn('Could not load the ticket:', error);
    this.showErrorAlert(this.translate.instant('global.error'));
  }
}

export const TicketStatusPageModule: Routes = [{ path: '', component: TicketStatusPage }];
