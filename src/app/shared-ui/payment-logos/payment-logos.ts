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
    @for (logo of logos(); track $index) {
      @if (logo.link) {
        <a [href]="logo.link" [class]="logo.classes" (click)="open($event, logo.link)">{{ logo.name }}</a>
      } @else {
        <span [class]="logo.classes">{{ logo.name }}</span>
      }
    }
  `,
  styleUrl: './payment-logos.css',
})
export class PaymentLogos {
  readonly logos = input.required<readonly PaymentLogo[]>();
  private readonly browser = inject(InAppBrowserService);

  protected open(event: Event, address: string): void {
    event.preventDefault();
    this.browser.openExternalLinkInDefaultBrowser(address);
  }
}
