import { Component, inject, input } from '@angular/core';
import { InAppBrowserService } from '../../core/device/in-app-browser-service';

/** Logo of a card or a payment provider. Skins draw the image by its CSS classes. */
export interface PaymentLogo {
  readonly name: string;
  readonly classes: string;
  readonly link?: string | null;
}

/** Row of payment logos, linked to their owners' sites. */
@Component({
  selector: 'qz-payment-logos',
  template: `
    @for (mark of marks(); track $index) {
      @if (mark.link) {
        <a [href]="mark.link" [class]="mark.classes" (click)="open($event, mark.link)">{{ mark.name }}</a>
      } @else {
        <span [class]="mark.classes">{{ mark.name }}</span>
      }
    }
  `,
  styleUrl: './payment-logos.css',
})
export class PaymentLogos {
  readonly marks = input.required<readonly PaymentLogo[]>();
  private readonly browser = inject(InAppBrowserService);

  protected open(event: Event, address: string): void {
    event.preventDefault();
    this.browser.openExternalLinkInDefaultBrowser(address);
  }
}
