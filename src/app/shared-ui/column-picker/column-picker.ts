import { Component, inject, input, linkedSignal, signal } from '@angular/core';
import { IonPicker } from '@ionic/angular/ion-picker';
import { IonPickerColumn } from '@ionic/angular/ion-picker-column';
import { IonPickerColumnOption } from '@ionic/angular/ion-picker-column-option';
import { Modals } from '../../core/overlays/modals';

/** A dialog with one column of texts to turn to; it gives back the place of the chosen one. */
@Component({
  selector: 'qz-column-picker',
  imports: [IonPicker, IonPickerColumn, IonPickerColumnOption],
  template: `
    <div class="buttons">
      <button type="button" class="qz-button" (click)="close()">{{ cancelText() }}</button>
      <button type="button" class="qz-button qz-main-button" (click)="confirm()">{{ okText() }}</button>
    </div>
    <ion-picker>
      <ion-picker-column
        [value]="chosen()"
        [attr.aria-label]="stands() ? title() : null"
        (ionChange)="turnTo($event.detail.value)"
      >
        @for (text of texts(); track $index) {
          <ion-picker-column-option [value]="$index">{{ text }}</ion-picker-column-option>
        }
      </ion-picker-column>
    </ion-picker>
  `,
  styleUrl: './column-picker.css',
})
export class ColumnPicker {
  readonly title = input.required<string>();
  readonly texts = input.required<readonly string[]>();
  readonly selected = input(0);
  readonly okText = input.required<string>();
  readonly cancelText = input.required<string>();

  protected readonly chosen = linkedSignal(() => this.selected());
  /** The toolkit's wheel hears of a new name only while it stands; until then it keeps an English one. */
  protected readonly stands = signal(false);
  private readonly modals = inject(Modals);

  ionViewDidEnter(): void {
    this.stands.set(true);
  }

  protected turnTo(place: unknown): void {
    this.chosen.set(Number(place));
  }

  protected confirm(): void {
    void this.modals.dismiss(this.chosen());
  }

  protected close(): void {
    void this.modals.dismiss();
  }
}
