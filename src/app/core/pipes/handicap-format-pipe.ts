import { Pipe, type PipeTransform } from '@angular/core';
import { goalMinute, signedHandicap } from './special-value';

const GOAL_MINUTES = ['firstGoalMinutes', 'lastGoalMinutes'];

/** Formats the special value of a tip, depending on the value type of its bet and the key of the value. */
@Pipe({ name: 'handicapFormat' })
export class HandicapFormatPipe implements PipeTransform {
  transform(
    value: string | null | undefined,
    valueType?: string | null,
    specialValueKey?: string | null,
  ): string {
    if (!value) return '';
    if (valueType === 'HANDICAP') return signedHandicap(value);
    const isGoalMinute = valueType === 'OVER_UNDER' && GOAL_MINUTES.includes(specialValueKey ?? '');
    return isGoalMinute ? goalMinute(value) : value;
  }
}
