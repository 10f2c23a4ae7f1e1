/** Codes of the countries that users can choose. */
const CODES =
  'AD AE AF AG AL AM AO AR AT AU AZ BA BB BD BE BF BG BH BI BJ BN BO BR BS BT BW BY BZ CA CD CF CG CH CI CL CM CN ' +
  'CO CR CU CV CY CZ DE DJ DK DM DO DZ EC EE EG ER ES ET FI FJ FM FR GA GB GD GE GH GM GN GQ GR GT GW GY HN HR HT ' +
  'HU ID IE IL IN IQ IR IS IT JM JO JP KE KG KH KI KM KN KP KR KW KZ LA LB LC LI LK LR LS LT LU LV LY MA MC MD ME ' +
  'MG MH MK ML MM MN MR MT MU MV MW MX MY MZ NA NE NG NI NL NO NP NR NZ OM PA PE PG PH PK PL PS PT PW PY QA RO RS ' +
  'RU RW SA SB SC SD SE SG SI SK SL SM SN SO SR SS ST SV SY SZ TD TG TH TJ TL TM TN TO TR TT TV TZ UA UG US UY UZ ' +
  'VA VC VE VN VU WS YE ZA ZM ZW';

/** Language tags for `Intl`, where they differ from the platform's own codes. */
const TAGS: Readonly<Record<string, string>> = { sr: 'sr-Latn', sr_ME: 'sr-Latn-ME', ba: 'bs-Latn' };

/** Returns the names of all countries by code, in a language of the platform. */
export function countryNames(language: string): Record<string, string> {
  const names = new Intl.DisplayNames([TAGS[language] ?? (language || 'en')], { type: 'region' });
  return Object.fromEntries(CODES.split(' ').map((code) => [code, names.of(code) ?? code]));
}

const CITIES: Readonly<Record<string, string>> = {
  MK:
    'Берово Битола Богданци Валандово Велес Виница Гевгелија Гостивар Дебар Делчево Кавадарци Кичево Кочани Кратово ' +
    'Крива_Паланка Крушево Куманово Македонска_Каменица Македонски_Брод Неготино Охрид Пехчево Прилеп Пробиштип ' +
    'Радовиш Ресен Свети_Николе Скопје Струга Струмица Тетово Штип',
};

/** Returns the cities of a country. Only one country has a list; other users type in their city. */
export function citiesOf(country: string | null): readonly { readonly city: string }[] {
  const names = CITIES[country ?? '']?.split(' ') ?? [];
  return names.map((name) => ({ city: name.replace('_', ' ') }));
}
