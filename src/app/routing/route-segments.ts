type Row = readonly [key: string, sr: string, en?: string, mk?: string | null];
type Words = Readonly<Record<string, string>>;

/**
 * URL segments: key, Serbian, English, Macedonian. An empty English word means the key itself, an empty
 * Macedonian one the Serbian word, and `null` that the language has no word for the key.
 * The order matters: if two keys share a word, a URL in that language is translated back to the first of them.
 */
const rows: readonly Row[] = [
  ['offer', 'sportsko-kladjenje', 'sport-betting', 'sportsko-oblozuvanje'],
  ['home', 'pocetna'],
  ['login', 'prijava'],
  ['profile-limits', 'profil-limiti'],
  ['profile-details', 'profil-detalji', '', 'profil-detali'],
  ['profile-identity-verification', 'profil-potvrda-identiteta', '', 'profil-povrda-na-identitetot'],
  ['profile-break', 'profil-pauza'],
  ['profile-notifications', 'profil-obavestenja', '', 'profil-obavestuvanje'],
  ['registration', 'registracija'],
  ['activate', 'aktivacija-naloga', 'user-activation', 'aktiviranje-na-nalog'],
  ['finish-registration', 'zavrsi-registraciju', '', 'zavrsija-registracijata'],
  ['live-offer', 'kladjenje-uzivo', 'live-betting', 'oblozuvanje-vo-zivo'],
  ['live-upcoming', 'najava'],
  ['live-special', 'specijal', '', 'special'],
  ['live-favorites', 'uzivo-favoriti', '', 'vo-zivo-favoriti'],
  ['live-search', 'uzivo-pretraga', '', 'vo-zivo-prebaruvanje'],
  ['groups', 'grupe', '', 'grupi'],
  ['bank-payin', 'banka-uplata'],
  ['bank-payout', 'banka-isplata'],
  ['bank-history', 'banka-istorija'],
  ['user-bank', 'banka', 'bank', 'banka-isplata'],
  ['user-account', 'korisnicki-nalog'],
  ['prematch-special', 'prematch-special'],
  ['card-payment', 'uplata-platnom-karticom', '', 'uplata-platna-karticka'],
  ['payin-betting-shop', 'uplata-na-uplatnom-mestu', '', 'uplata-uplatno-mesto'],
  ['payin-bank-account', 'uplata-na-tekuci-racun', '', 'uplata-na-ziro-smetka'],
  ['ipay-voucher', 'ipay-vaucer'],
  ['activate-voucher', 'aktivacija-vaucera', '', 'aktiviranje-vaucer'],
  ['transfer-from-friend', 'preuzmi-od-prijatelja', '', 'prevzemi-od-prijatel'],
  ['vcash-payment', 'vcash-uplata'],
  ['payout-bank-account', 'isplata-na-tekuci-racun', '', 'isplata-na-ziro-smetka'],
  ['payout-betting-shop', 'isplata-na-uplatnom-mestu', '', 'isplata-na-uplatno-mesto'],
  ['transfer-to-friend', 'posalji-prijatelju', '', 'prati-na-prijatel'],
  ['tickets', 'tiketi'],
  ['transactions', 'transakcije', '', 'transakcii'],
  ['success', 'uspesno'],
  ['error', 'greska'],
  ['top-offer', 'top-mecevi', 'top-matches', 'top-natprevari'],
  ['next-offer', 'sledeci-mecevi', 'next-matches', 'sledni-natprevari'],
  ['bonus-offer', 'bonus-mecevi', 'bonus-matches', 'bonus-natprevari'],
  ['search', 'pretraga', '', 'prebaruvanje'],
  ['results', 'rezultati'],
  ['favorite-matches', 'omiljeni-mecevi', '', 'omileni-natprevari'],
  ['lobby-classic', 'kazino', 'casino'],
  ['lobby-live', 'uzivo-kazino', 'live-casino', 'vo-zivo-kazino'],
  ['lobby-virtual', 'virtuelne-igre', 'virtual-games', 'virtualni-igri'],
  ['lobby-unified', 'lobi', 'lobby'],
  ['lobby-game', 'igra', 'game'],
  ['promo', 'promo'],
  ['promo-special', 'promo-specijal'],
  ['help', 'pomoc', '', 'pomos'],
  ['game-rules', 'pravila-igre', '', 'pravila-na-igra'],
  ['game-description', 'opis-igara', '', 'opis-na-igra'],
  ['responsible-betting', 'odgovorno-kladjenje', '', 'odgovorno-oblazuvanje'],
  ['about-us', 'o-nama', '', 'za-nas'],
  ['eighteen-plus', '18-plus', '18-plus'],
  ['promo-page', 'promo-strana'],
  ['privacy', 'privatnost'],
  ['registration-general-conditions', 'opsti-uslovi', 'general-conditions'],
  ['way-of-payin', 'nacin-uplate', '', 'nacin-na-platjanje'],
  ['video-tutorials', 'video-tutorijali'],
  ['contact', 'kontakt'],
  ['bet-places', 'uplatna-mesta'],
  ['external-link', 'info', 'info'],
  ['external-single', 'external', 'external', 'eksternal'],
  ['email-not-verified', 'email-nije-verifikovan', '', 'mail-ot-ne-e-verifikovan'],
  ['locale', 'sr', 'en', 'mk'],
  ['politician', 'funkcioner', '', 'funckioner'],
  ['transfer', 'transfer'],
  ['ban', 'ban'],
  ['restricted-access', 'blokiran-pristup', '', 'blokiran-pristap'],
  ['profile-gifts', 'pokloni', 'gifts', 'podaroci'],
  ['jackpot', 'jackpot', '', 'dzekpot'],
  ['tournaments', 'turniri'],
  ['tournament', 'turnir'],
  ['tournament-rules', 'pravila-turnira', '', 'poravila-na-turnirot'],
  [
    'card-payment-monri',
    'uplata-platom-karticom-monri',
    'uplata-platom-karticom-monri',
    'uplata-so-platna-karticka-monri',
  ],
  ['payout-atm', 'isplata-na-bankomat'],
  ['deposit-withdrawal', 'uplata-isplata'],
  ['mtn-deposit', 'mtn-uplata'],
  ['airtel-deposit', 'airtel-uplata'],
  ['m-pesa-deposit', 'm-pesa-uplata'],
  ['mtn-withdrawal', 'mtn-isplata'],
  ['airtel-withdrawal', 'airtel-isplata'],
  ['m-pesa-withdrawal', 'm-pesa-isplata'],
  ['tenfore-card-payment', 'tenfore-card-payment', '', 'tenfor-karticno-platjanje'],
  ['asseco-card-payment', 'uplata-platnom-karticom-asseco', '', 'uplata-so-platna-karticka-aseko'],
  ['ipay-paysafe-payment', 'uplata-ipay-paysafe'],
  ['general-payment-slip', 'uplata-na-racun', '', 'uplata-na-smetka'],
  ['payout-account-to-card', 'isplata-na-karticu', '', 'isplata-na-zirosmetka'],
  ['poker-home', 'poker-pocetna'],
  ['poker-game', 'poker-igra'],
  ['top-leagues', 'top-lige', '', 'top-ligi'],
  ['coming-soon', 'uskoro', '', 'naskoro'],
  ['reset-password', 'resetovanje-lozinke', '', 'resetiranje-na-lozinkata'],
  ['change-password', 'izmena-lozinke', '', 'promoeni-ja-lozinkata'],
  ['user-settings', 'korisnicka-podesavanja', '', 'korisnicki-postavki'],
  ['ticket', 'tiket'],
  ['cookies-policy', 'politika-kolacica', '', 'politika-za-kolacinja'],
  ['profile', 'profil'],
  ['ticket-status', 'status-tiketa', '', 'status-na-tiketot'],
  ['bet-referral', 'kladjenje-preporuka', '', null],
  ['earnings-history', 'istorija-zarade', '', null],
  ['lobby-landing', 'lobi-sve', 'lobby-all', 'lobi-pocetna'],
  ['fast-bets', 'brzi-tiketi', '', 'ekspresni-tiketi'],
  ['fast-bet', 'brzi-tiket', '', 'ekspresni-tiket'],
  ['fantasy', 'fantasy'],
  ['bank-account-administration', 'administracija-racuna', '', null],
  ['old-transactions', 'stare-transakcije', '', null],
  ['old-tickets', 'stari-tiketi', '', null],
  ['timeline', 'vremenska-ponuda'],
  ['winners', 'dobitnici'],
  ['upcoming', 'najava', 'upcoming-matches'],
  ['bonus', 'bonus'],
  ['top', 'svi-top-mecevi', 'all-top-matches'],
  ['phone-verification', 'verifikacija-telefona'],
  ['daily-offer', 'dnevna-ponuda'],
  ['profile-transactions', 'transakcije', '', 'transakcii'],
  ['profile-played-tickets', 'odigrani-tiketi', '', 'tiketi'],
  ['contest', 'nagradna-igra'],
  ['asoft-payment', 'asoft-uplata'],
  ['monri-payment', 'monri-uplata'],
  ['activate-kliker-voucher', 'kliker-vaucer'],
  ['activate-xbon-voucher', 'xbon-vaucer'],
  ['qr-deposit', 'qr-uplata'],
  ['generate-tan', 'generisi-tan'],
  ['mpay-withdrawal', 'mpay-isplata'],
  ['ips-scan', 'ips-skeniranje'],
  ['depozitron-withdrawal', 'depozitron-isplata'],
  ['mpay-deposit', 'mpay-uplata'],
  ['special', 'special'],
  ['super-match-special', 'super-mec-specijal', '', 'super-match-special'],
  ['promo-leagues', 'promo-lige'],
  ['cup-center', 'kup-centar'],
  ['jp-locations', 'jp-lokacije'],
  ['highlights', 'izdvojeno'],
];

const serbian = ([, sr]: Row) => sr;

const wordOf: ReadonlyMap<string, (row: Row) => string | null> = new Map([
  ['sr', serbian],
  ['sr_ME', serbian],
  ['ba', serbian],
  ['en', ([key, , en]: Row) => en || key],
  ['mk', ([, sr, , mk]: Row) => (mk === null ? null : mk || sr)],
]);

/** Exceptions of languages that otherwise use the Serbian words. */
const languageWords: Readonly<Record<string, Words>> = {
  sr_ME: { 'super-match-special': 'super-match-special' },
  ba: { 'super-match-special': 'super-match-special', 'video-tutorials': 'video-uputstva' },
};

const korvanWords: Words = { 'bank-payout': 'isplata', 'bank-payin': 'uplata', special: 'specijal' };
const korvan = { sr: korvanWords, mk: korvanWords, sr_ME: korvanWords, ba: korvanWords };
const termsOfUse: Words = { 'registration-general-conditions': 'pravila-koriscenja' };

/** Exceptions of single editions, by language. */
const editionWords: Readonly<Record<string, Readonly<Record<string, Words>>>> = {
  korrs: korvan,
  korba: korvan,
  kormk: korvan,
  selvarin: {
    sr: { 'lobby-classic': 'slot-igre', 'lobby-live': 'igre-uzivo' },
    en: { 'lobby-classic': 'slot-games', 'lobby-live': 'live-games' },
  },
  dravonRS: {
    sr: {
      ...termsOfUse,
      'lobby-classic': 'gambling',
      'lobby-live': 'igre-uzivo',
      'lobby-virtual': 'brojevi-i-virtuali',
      'lobby-unified': 'gambling-uzivo',
    },
    en: {
      'lobby-classic': 'gambling',
      'lobby-live': 'live-games',
      'lobby-virtual': 'virtuals',
      'lobby-unified': 'live-gambling',
      'registration-general-conditions': 'terms',
    },
    sr_ME: termsOfUse,
    ba: termsOfUse,
  },
};

/**
 * Returns the URL segments of a language in an edition by key, in the order of the table. Returns `null` for an
 * unsupported language.
 */
export function routeSegments(language: string, edition: string): Map<string, string> | null {
  const word = wordOf.get(language);
  if (!word) return null;

  const own = { ...languageWords[language], ...editionWords[edition]?.[language] };
  const segments = new Map<string, string>();
  for (const row of rows) {
    const [key] = row;
    const text = word(row);
    if (text !== null) segments.set(key, own[key] ?? text);
  }
  return segments;
}
