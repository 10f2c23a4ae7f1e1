import { Service } from '@angular/core';
import { LIVE_CAPTIONS } from './caption-template';
import { CaptionWriter } from './caption-writer';
import { roundDecimals } from './special-value';

/** Captions of the live match page and the results. */
@Service()
export class SpecifiersService extends CaptionWriter {
  protected readonly dialect = LIVE_CAPTIONS;

  formatSpecialValue(text: string): string {
    return roundDecimals(text);
  }
}
