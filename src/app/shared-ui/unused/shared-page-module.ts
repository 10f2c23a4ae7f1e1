import {
  AsyncPipe,
  DatePipe,
  DecimalPipe,
  LowerCasePipe,
  SlicePipe,
  TitleCasePipe,
  UpperCasePipe,
} from '@angular/common';
import { TranslatePipe } from '@ngx-translate/core';
import { FormatPipesModule } from '../../core/pipes/format-pipes-module';

/**
 * What nearly every page needs, for its `imports`. A constant array rather than a module: a page then
 * carries only what its template uses.
 */
export const SharedPageModule = [
  AsyncPipe,
  DatePipe,
  DecimalPipe,
  FormatPipesModule,
  LowerCasePipe,
  SlicePipe,
  TitleCasePipe,
  TranslatePipe,
  UpperCasePipe,
] as const;
