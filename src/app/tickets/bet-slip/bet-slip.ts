import { Component, input } from '@angular/core';
import { TicketContent } from '../ticket-content/ticket-content';
import { TicketFooter } from '../ticket-footer/ticket-footer';
import { TicketHeader } from '../ticket-header/ticket-header';

/**
 * The whole slip. It fills the height of its container: the phone's ticket menu or the right column of the
 * desktop.
 */
@Component({
  selector: 'qz-bet-slip',
  imports: [TicketContent, TicketFooter, TicketHeader],
  template: `
    <qz-navbar-top-ticket />
    @if (hasBanner()) {
      <ng-content />
    } @else {
      <qz-content-ticket />
      <qz-navbar-bottom-ticket />
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      height: 100%;
      overflow: hidden;
      background: var(--qz-background);
    }

    qz-content-ticket {
      flex: 1;
      min-height: 0;
      overflow: hidden auto;
      overscroll-behavior: contain;
    }
  `,
})
export class BetSlip {
  /** Shows the projected content instead of the tips and the stake. */
  readonly hasBanner = input(false);
}
