// texts: *
import { Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

export interface ReceiptRow {
  /** A text key, or a fixed text. */
  readonly label: string;
  readonly value: unknown;
  /** Shown without a colon. */
  readonly isBare?: boolean;
}

export interface ReceiptSection {
  readonly title: string;
  readonly rows: readonly ReceiptRow[];
}

const ICONS = { paid: 'icon-ok', waiting: 'icon-last-minute', failed: 'icon-close' } as const;

/** Outcome of a card payment: the amount first, then the order, the transaction and the parties. */
@Component({
  selector: 'qz-receipt',
  imports: [TranslatePipe],
  template: `
    <header>
      <span class="{{ state() }} {{ icons[state()] }}" aria-hidden="true"></span>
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
  readonly state = input.required<keyof typeof ICONS>();
  /** In the user's language, one sentence per line. */
  readonly message = input<string>();
  /** Including the currency. May be missing for a failed payment. */
  readonly amount = input<string>();
  readonly sections = input.required<readonly ReceiptSection[]>();

  protected readonly icons = ICONS;
}
