import { registerLocaleData } from '@angular/common';
import macedonian from '@angular/common/locales/mk';
import serbian from '@angular/common/locales/sr-Latn';
import serbianBosnia from '@angular/common/locales/sr-Latn-BA';
import serbianMontenegro from '@angular/common/locales/sr-Latn-ME';

// Import this file wherever dates or numbers are formatted in the user's language. It is not part of the first
// page. "sr_ME" uses the data of "sr".
registerLocaleData(serbian, 'sr');
registerLocaleData(serbianBosnia, 'ba');
registerLocaleData(serbianMontenegro, 'me');
registerLocaleData(macedonian, 'mk');
