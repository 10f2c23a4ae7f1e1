import type { EditionCode } from '../../editions/edition.ts';

interface Shop {
  readonly betLocationCode: string;
  readonly place: string;
  readonly address: string;
}

/** Betting shops that pay out money, by edition. */
export const SHOPS: Record<EditionCode, readonly Shop[]> = {
  korrs: [
    { betLocationCode: 'BG01', place: 'Beograd', address: 'Zeleni venac 8' },
    { betLocationCode: 'BG07', place: 'Beograd', address: 'Njegoševa 2' },
    { betLocationCode: 'NS02', place: 'Novi Sad', address: 'Dunavska 14' },
  ],
  korme: [
    { betLocationCode: 'PG01', place: 'Podgorica', address: 'Njegoševa 12' },
    { betLocationCode: 'BR01', place: 'Bar', address: 'Jadranska 5' },
  ],
  korba: [
    { betLocationCode: 'SA01', place: 'Sarajevo', address: 'Ulica lipa 3' },
    { betLocationCode: 'BL02', place: 'Banja Luka', address: 'Vrbaska 9' },
  ],
  kormk: [
    { betLocationCode: 'SK01', place: 'Скопје', address: 'Вардарска 4' },
    { betLocationCode: 'BT01', place: 'Битола', address: 'Широк Сокак 21' },
  ],
};
