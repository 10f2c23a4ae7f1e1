import { BankAccountPipe } from './bank-account-pipe';
import { CurrencyFormatPipe } from './currency-format-pipe';
import { GeZeroPipe } from './ge-zero-pipe';
import { HandicapFormatPipe } from './handicap-format-pipe';
import { NumberFormatPipe } from './number-format-pipe';
import { OddPipe } from './odd-pipe';
import { OrderByPipe } from './order-by-pipe';
import { SpecialValueFormatterPipe } from './special-value-formatter-pipe';
import { UrlPipe } from './url-pipe';

/** All display pipes, for the `imports` of a component. */
export const FormatPipesModule = [
  BankAccountPipe,
  CurrencyFormatPipe,
  GeZeroPipe,
  HandicapFormatPipe,
  NumberFormatPipe,
  OddPipe,
  OrderByPipe,
  SpecialValueFormatterPipe,
  UrlPipe,
] as const;
