import { registerLocaleData } from '@angular/common';
import macedonian from '@angular/common/locales/mk';
import serbian from '@angular/common/locales/sr-Latn';
import serbianBosnia from '@angular/common/locales/sr-Latn-BA';
import serbianMontenegro from '@angular/common/locales/sr-Latn-ME';

/** "sr_ME" finds the data of "sr", its language part. */
export function registerLocales(): void {
  registerLocaleData(serbian, 'sr');
  registerLocaleData(serbianBosnia, 'ba');
  registerLocaleData(serbianMontenegro, 'me');
  registerLocaleData(macedonian, 'mk');
}
