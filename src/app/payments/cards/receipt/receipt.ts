// texts: *
import { Component, booleanAttribute, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

export interface ReceiptRow {
  /** A text key, or a fixed text. */
  readonly label: string;
  readonly value: unknown;
  /** Has no colon behind it. */
  readonly isBare?: boolean;
}

export interface ReceiptSection {
  readonly title: string;
  readonly rows: readonly ReceiptRow[];
}

/** What became of a payment by card: the sum first, then the order, the transaction and who took part. */
@Component({
  selector: 'qz-receipt',
  imports: [TranslatePipe],
  template: `
    <header>
      <span
        [class]="isPaid() ? 'icon-ok' : isPaid() === null ? 'icon-last-minute' : 'icon-close'"
        [class.waiting]="isPaid() === null"
        [class.failed]="isPaid() === false"
        aria-hidden="true"
      ></span>
      @if (message()) {
        <p>{{ message() }}</p>
      }
      @if (amount()) {
        <small>{{ 'global.amount' | translate }}:</small>
        <b>{{ amount() }}</b>
      }
    </header>
    @for (section of sections(); track section.title) {
      <h3>{{ section.title | translate }}</h3>
      <dl>
        @for (row of section.rows; track row.label) {
          <div>
            <dt>{{ row.label | translate }}{{ row.isBare ? '' : ':' }}</dt>
            <dd>{{ row.value }}</dd>
          </div>
        }
      </dl>
    }
  `,
  styleUrl: './receipt.css',
})
export class Receipt {
  /** Null while nobody knows yet. */
  readonly isPaid = input(false, {
    transform: (paid: unknown) => (paid === null ? null : booleanAttribute(paid)),
  });
  /** In the user's language, each sentence on a line of its own. */
  readonly message = input<string>();
  /** With its currency; a payment that failed may have none. */
  readonly amount = input<string>();
  readonly sections = input.required<readonly ReceiptSection[]>();
}
