import { formatDate } from '@angular/common';
import { dayOf } from '../../core/texts/day-of';
import '../../core/texts/locales';
import type { PickerColumn } from '../../shared-ui/column-picker/column-picker';

const FIRST_YEAR = 1900;

interface DateLabels {
  readonly day: string;
  readonly month: string;
  readonly year: string;
  readonly locale: string;
}

/** Returns the columns of the date picker for a date like "1995-04-23". The last year is the current one. */
export function birthdayColumns(birthday: string, now: number, labels: DateLabels): readonly PickerColumn[] {
  const [year = 0, month = 0, day = 0] = birthday.split('-').map(Number);
  const numbers = (length: number, first: number) => Array.from({ length }, (_, i) => String(first + i));
  const months = numbers(12, 0).map((i) => formatDate(new Date(2000, Number(i)), 'LLLL', labels.locale));
  const years = numbers(new Date(now).getFullYear() - FIRST_YEAR + 1, FIRST_YEAR);
  return [
    { name: labels.day, texts: numbers(31, 1), selected: day - 1 },
    { name: labels.month, texts: months, selected: month - 1 },
    { name: labels.year, texts: years, selected: year - FIRST_YEAR },
  ];
}

/** Returns the selected date. If the month has fewer days, it is the last day of the month. */
export function birthdayAt([day = 0, month = 0, year = 0]: readonly number[]): string {
  const lastOfMonth = new Date(FIRST_YEAR + year, month + 1, 0);
  return dayOf(lastOfMonth.setDate(Math.min(day + 1, lastOfMonth.getDate())));
}
