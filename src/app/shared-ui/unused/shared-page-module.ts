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
 * Imports that nearly every page needs. An array instead of a module, so that a page contains only what its
 * template uses.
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
