import { registerLocaleData } from '@angular/common';
import macedonian from '@angular/common/locales/mk';
import serbian from '@angular/common/locales/sr-Latn';
import serbianBosnia from '@angular/common/locales/sr-Latn-BA';
import serbianMontenegro from '@angular/common/locales/sr-Latn-ME';

// Whoever writes a date or number in the user's language imports this file; the first page does not.
// "sr_ME" finds the data of "sr", its language part.
registerLocaleData(serbian, 'sr');
registerLocaleData(serbianBosnia, 'ba');
registerLocaleData(serbianMontenegro, 'me');
registerLocaleData(macedonian, 'mk');
