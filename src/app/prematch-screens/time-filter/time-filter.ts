import { DatePipe } from '@angular/common';
import { CUSTOM_ELEMENTS_SCHEMA, Component, output, signal } from '@angular/core';
import type { RangeCustomEvent } from '@ionic/angular';
import { defineCustomElement as defineRange } from '@ionic/core/components/ion-range.js';
import { TranslatePipe } from '@ngx-translate/core';
import { newDay } from '../../core/device/new-day';
import { dayOf } from '../../core/texts/day-of';
import { type HourRange, daysFrom } from './time-window';

/** Registered directly, because the Angular component would add the whole forms package to the first download. */
defineRange();

/** Selects today or one of the next two days, and a range of hours. */
@Component({
  selector: 'qz-time-filter',
  imports: [DatePipe, TranslatePipe],
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
  templateUrl: './time-filter.html',
  styleUrl: './time-filter.css',
  host: { class: 'page-strip' },
})
export class TimeFilter {
  readonly selectedDayOutput = output<Date>();
  readonly selectedTimeOutput = output<HourRange>();

  protected readonly days = signal(daysFrom(new Date()));
  protected readonly selectedDay = signal(dayOf(Date.now()));
  protected readonly time = signal(remainingHours());

  constructor() {
    newDay().subscribe(() => this.updateDays());
  }

  /** After midnight, the buttons stand for other days, so the position of the tapped button counts. */
  protected updateDay(index: number): void {
    this.updateDays();
    const day = this.days()[index]!;
    this.selectedDay.set(dayOf(day.getTime()));
    this.selectedDayOutput.emit(day);
  }

  protected isSelected(day: Date): boolean {
    return dayOf(day.getTime()) === this.selectedDay();
  }

  protected showTime(event: Event): void {
    this.time.set((event as RangeCustomEvent).detail.value as HourRange);
  }

  protected setTime(event: Event): void {
    this.showTime(event);
    this.selectedTimeOutput.emit(this.time());
  }

  /** Updates the days after midnight. If the selected day is over, selects today with its remaining hours. */
  private updateDays(): void {
    const today = new Date();
    if (dayOf(this.days()[0]!.getTime()) === dayOf(today.getTime())) return;
    this.days.set(daysFrom(today));
    if (this.days().some((day) => this.isSelected(day))) return;
    this.time.set(remainingHours());
    this.selectedTimeOutput.emit(this.time());
    this.updateDay(0);
  }
}

function remainingHours(): HourRange {
  return { lower: new Date().getHours(), upper: 23 };
}
