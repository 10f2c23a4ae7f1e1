import { DatePipe, TitleCasePipe } from '@angular/common';
import { Component, inject, input } from '@angular/core';
import { Modals } from '../../core/overlays/modals';
import '../../core/texts/locales';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { ModalHeader } from '../modal-header/modal-header';

/** Dialog for choosing a month. Closing it returns the previous choice. */
@Component({
  selector: 'qz-month-filter-modal',
  imports: [DatePipe, ModalHeader, TitleCasePipe, TranslatePipe],
  template: `
    <qz-modal-header [title]="'filter.month' | translate" (closed)="close()" />
    <div class="list">
      @for (month of months(); track month.getTime()) {
        <button
          type="button"
          [class.selected]="isSelected(month)"
          [attr.aria-pressed]="isSelected(month)"
          (click)="select(month)"
        >
          {{ month | date: 'LLLL yyyy' : undefined : language | titlecase }}
        </button>
      }
    </div>
  `,
  styleUrl: './month-filter-modal.css',
})
export class MonthFilterModal {
  readonly months = input.required<readonly Date[]>();
  readonly selectedMonth = input<Date | null>();

  protected readonly language = inject(TranslateService).getCurrentLang() ?? undefined;
  private readonly modals = inject(Modals);

  protected isSelected(month: Date): boolean {
    const selected = this.selectedMonth();
    return selected?.getMonth() === month.getMonth() && selected.getFullYear() === month.getFullYear();
  }

  protected select(month: Date): void {
    void this.modals.dismiss(month);
  }

  protected close(): void {
    void this.modals.dismiss(this.selectedMonth());
  }
}
