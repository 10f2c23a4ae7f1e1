import { Component, ElementRef, Injector, afterNextRender, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { CurrencyFormatPipe } from '../../core/pipes/currency-format-pipe';
import { FIX, POOL, type TicketSystem } from '../slip/ticket-system';
import { TicketService } from '../ticket-service';
import { TotalOddPipe } from '../total-odd-pipe';
import { TicketMatchRow } from './ticket-match-row/ticket-match-row';

/** The content of the slip: its matches, and the options and totals of a system. */
@Component({
  selector: 'qz-content-ticket',
  imports: [CurrencyFormatPipe, TicketMatchRow, TotalOddPipe, TranslatePipe],
  templateUrl: './ticket-content.html',
  styleUrl: './ticket-content.css',
})
export class TicketContent {
  protected readonly tickets = inject(TicketService);
  private readonly element: HTMLElement = inject(ElementRef).nativeElement;
  private readonly injector = inject(Injector);

  constructor() {
    this.tickets
      .getScrollToTicketMatchSubjectObservable()
      .pipe(takeUntilDestroyed())
      .subscribe((code) => {
        // On a long slip the refused match may be out of view.
        this.element.querySelector(`[id="${code}-ticket"]`)?.scrollIntoView({ block: 'center' });
        // If the messages were there before, nothing else shows that the bet was refused.
        for (const message of this.element.querySelectorAll('.ticket-messages')) {
          message.animate({ opacity: [0, 1] }, 500);
        }
      });
  }

  protected playSystemTicket(): void {
    this.tickets.toggleSystem(!this.tickets.isSystemSelected());
    // The rows above have changed their height. Keep the hits visible, which the user chooses next.
    afterNextRender(
      { read: () => this.element.querySelector('.details')?.scrollIntoView({ block: 'nearest' }) },
      { injector: this.injector },
    );
  }

  /**
   * Returns the first system whose hits the user can choose. A copied ticket can have several: then the first
   * without hits.
   */
  protected getRealSystem(): TicketSystem | undefined {
    const systems = this.tickets
      .getTicket()
      .getSystemsAsArray()
      .filter(({ id }) => id !== FIX && id !== POOL);
    return systems.find(({ hits }) => !hits.length) ?? systems[0];
  }

  protected hitsOf(system: TicketSystem): number[] {
    return Array.from({ length: system.matches.size }, (_, index) => index + 1);
  }
}
