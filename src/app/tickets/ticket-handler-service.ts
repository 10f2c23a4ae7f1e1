import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { TicketHelperService } from '../core/hubs/ticket-helper-service';
import { OverlayService } from '../core/overlays/overlay-service';

export interface TicketDetailsOptions {
  readonly isContest?: boolean;
  readonly ticketStatus?: string;
}

/** Opens what the ticket flows have to show; the view of a played ticket is not built yet and says so. */
@Service()
export class TicketHandlerService {
  private readonly hub = inject(TicketHelperService);
  private readonly overlays = inject(OverlayService);
  private readonly translate = inject(TranslateService);

  init(): void {
    this.hub
      .getTicketDetailsRequests()
      .subscribe(({ ticketUuid, ...options }) => this.openTicketDetails(ticketUuid, options));
  }

  openTicketDetails(_ticketUuid: string, _options: TicketDetailsOptions = {}): void {
    void this.overlays.alert({
      header: this.translate.instant('not_built.title'),
      message: this.translate.instant('not_built.text'),
    });
  }
}
