import { Component, inject, input, linkedSignal, signal } from '@angular/core';
import { IonPicker } from '@ionic/angular/ion-picker';
import { IonPickerColumn } from '@ionic/angular/ion-picker-column';
import { IonPickerColumnOption } from '@ionic/angular/ion-picker-column-option';
import { Modals } from '../../core/overlays/modals';

/** A column of texts. The name is for screen readers. */
export interface PickerColumn {
  readonly name: string;
  readonly texts: readonly string[];
  /** Index of the text that is selected at first. */
  readonly selected: number;
}

/** Picker dialog with one or more columns. Returns the index of the chosen text in each column. */
@Component({
  selector: 'qz-column-picker',
  imports: [IonPicker, IonPickerColumn, IonPickerColumnOption],
  template: `
    <div class="buttons">
      <button type="button" class="qz-button" (click)="close()">{{ cancelText() }}</button>
      <button type="button" class="qz-button qz-main-button" (click)="confirm()">{{ okText() }}</button>
    </div>
    <ion-picker>
      @for (column of columns(); track column; let i = $index) {
        <ion-picker-column
          [value]="chosen()[i]"
          [attr.aria-label]="isOpen() ? column.name : null"
          (ionChange)="selectOption(i, $event.detail.value)"
        >
          @for (text of column.texts; track $index) {
            <ion-picker-column-option [value]="$index">{{ text }}</ion-picker-column-option>
          }
        </ion-picker-column>
      }
    </ion-picker>
  `,
  styleUrl: './column-picker.css',
})
export class ColumnPicker {
  readonly columns = input.required<readonly PickerColumn[]>();
  readonly okText = input.required<string>();
  readonly cancelText = input.required<string>();

  protected readonly chosen = linkedSignal(() => this.columns().map(({ selected }) => selected));
  /**
   * `true` once the dialog is open. Ionic ignores an `aria-label` that is set earlier, and keeps its English
   * default.
   */
  protected readonly isOpen = signal(false);
  private readonly modals = inject(Modals);

  ionViewDidEnter(): void {
    this.isOpen.set(true);
  }

  protected selectOption(column: number, index: unknown): void {
    this.chosen.update((indices) => indices.with(column, Number(index)));
  }

  protected confirm(): void {
    void this.modals.dismiss(this.chosen());
  }

  protected close(): void {
    void this.modals.dismiss();
  }
}
