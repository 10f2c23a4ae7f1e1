import type { LocalizedText } from './localized-text.ts';

/** Legal notice below every page. */
export const DISCLAIMER: LocalizedText = {
  sr: 'Igre na sreću su zabranjene mlađima od 18 godina. Igrajte odgovorno: kockanje može da izazove zavisnost.',
  en: 'Gambling is prohibited for anyone under 18. Play responsibly: gambling can be addictive.',
  mk: 'Игрите на среќа се забранети за лица помлади од 18 години. Играјте одговорно: коцкањето може да предизвика зависност.',
};
