/** The betting shops that pay money out. */
export const SHOPS = [
  { betLocationCode: 'BG01', place: 'Beograd', address: 'Zeleni venac 8' },
  { betLocationCode: 'BG07', place: 'Beograd', address: 'Njegoševa 2' },
  { betLocationCode: 'NS02', place: 'Novi Sad', address: 'Dunavska 14' },
] as const;
