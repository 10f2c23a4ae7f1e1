import { Component, inject, input } from '@angular/core';
import { InAppBrowserService } from '../../core/device/in-app-browser-service';

/** Logo of a card or a payment provider. Skins draw the image by its CSS classes. */
export interface PaymentMark {
  readonly name: string;
  readonly classes: string;
  readonly link?: string | null;
}

/** Row of payment logos, linked to their owners' sites. */
@Component({
  selector: 'qz-payment-marks',
  template: `
    @for (mark of marks(); track $index) {
      @if (mark.link) {
        <a [href]="mark.link" [class]="mark.classes" (click)="open($event, mark.link)">{{ mark.name }}</a>
      } @else {
        <span [class]="mark.classes">{{ mark.name }}</span>
      }
    }
  `,
  styleUrl: './payment-marks.css',
})
export class PaymentMarks {
  readonly marks = input.required<readonly PaymentMark[]>();
  private readonly browser = inject(InAppBrowserService);

  protected open(event: Event, address: string): void {
    event.preventDefault();
    this.browser.openExternalLinkInDefaultBrowser(address);
  }
}
