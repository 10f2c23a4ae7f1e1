import type { ThemeName } from './pictures/themes.ts';

/** Ending of a Serbian adjective: masculine singular or plural, feminine singular, feminine plural. */
type Ending = 'i' | 'a' | 'e';

/** Nouns for the names of slot games, by the theme of their picture. */
const NOUNS: Partial<Record<ThemeName, readonly (readonly [noun: string, ending: Ending])[]>> = {
  seven: [
    ['sedmica', 'a'],
    ['sreća', 'a'],
  ],
  plums: [
    ['šljivik', 'i'],
    ['voćnjak', 'i'],
  ],
  cherries: [
    ['trešnje', 'e'],
    ['višnje', 'e'],
  ],
  crystals: [
    ['berba', 'a'],
    ['riznica', 'a'],
  ],
  book: [
    ['knjiga', 'a'],
    ['legenda', 'a'],
  ],
  lantern: [
    ['fenjer', 'i'],
    ['zmaj', 'i'],
  ],
  amber: [
    ['ćilibar', 'i'],
    ['rudnik', 'i'],
  ],
  sweets: [
    ['livada', 'a'],
    ['bombone', 'e'],
  ],
  thunder: [
    ['grom', 'i'],
    ['oluja', 'a'],
  ],
  owl: [
    ['sova', 'a'],
    ['šuma', 'a'],
  ],
  crown: [
    ['kruna', 'a'],
    ['kraljica', 'a'],
  ],
  comet: [
    ['kometa', 'a'],
    ['raketa', 'a'],
  ],
  dice: [
    ['kocke', 'e'],
    ['kockice', 'e'],
  ],
  pepper: [
    ['paprika', 'a'],
    ['papričice', 'e'],
  ],
  horseshoe: [
    ['potkovica', 'a'],
    ['detelina', 'a'],
  ],
  bells: [
    ['zvonik', 'i'],
    ['zvončići', 'i'],
  ],
  fruits: [
    ['parada', 'a'],
    ['pijaca', 'a'],
  ],
};

const STEMS =
  'Zlatn Kristaln Vrel Noćn Leden Divlj Slatk Srebrn Mesečev Sunčan Zvezdan Olujn Pustinjsk Šumsk Morsk Rečn Planinsk ' +
  'Carsk Kraljevsk Vitešk Dunavsk Balkansk Tajn Skriven Drevn Star Nov Velik Mal Brz Lud Vesel Srećn Bogat Raskošn ' +
  'Sjajn Blistav Plamen Vatren Crven Plav Zelen Žut Ljubičast Bel Crn Šaren Čarobn Magičn Vilinsk Zmajevsk Gusarsk ' +
  'Orlovsk Vučj Tigrov Lavlj Ponoćn Svemirsk Neonsk Prazničn Letnj Zimsk Prolećn Jesenj Bisern Dijamantsk Rubinsk ' +
  'Smaragdn Safirn Bakarn Čeličn Mermern Svilen Baršunast Meden Jutarnj Večernj Tropsk Ostrvsk Istočn Zapadn Severn Južn ' +
  'Gorsk Ravničarsk Gradsk Seosk Vašarsk Cirkusk Školsk';

/** Returns `count` names, at most one for each pair of adjective and noun. Neighbours have different themes. */
export function slotNames(count: number): { theme: ThemeName; name: string }[] {
  const nouns = [0, 1].flatMap((i) =>
    Object.entries(NOUNS).map(([theme, list]) => ({ theme: theme as ThemeName, noun: list[i]! })),
  );
  const stems = STEMS.split(' ');
  return Array.from({ length: count }, (_, i) => {
    const { theme, noun } = nouns[i % nouns.length]!;
    const stem = stems[(Math.floor(i / nouns.length) + 7 * (i % nouns.length)) % stems.length]!;
    return { theme, name: `${stem}${noun[1]} ${noun[0]}` };
  });
}
