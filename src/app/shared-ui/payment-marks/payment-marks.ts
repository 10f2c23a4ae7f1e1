import { Component, inject, input } from '@angular/core';
import { InAppBrowserService } from '../../core/device/in-app-browser-service';

/** A mark of a card or a provider of payments; skins draw its picture by the classes. */
export interface PaymentMark {
  readonly name: string;
  readonly classes: string;
  readonly link?: string | null;
}

/** Each leads to the site of whoever it belongs to. */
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
