import { OUTSIDE } from '../../outside/party-settings.ts';
import { outsidePage } from '../../toolbar/menu-settings.ts';

/** Phones and desktops use the same pages about poker. */
const PAGES = ['', 'Desk'].flatMap((suffix) => [
  [`pinpoker.gameRules${suffix}`, outsidePage('poker-rules')],
  [`pinpoker.advice${suffix}`, outsidePage('poker-advice')],
  [`pinpoker.termsAndConditions${suffix}`, outsidePage('poker-terms')],
]);

export const POKER_SETTINGS = {
  properties: { 'pinpoker.download': `${OUTSIDE}/poker` },
  parameters: {
    ...(Object.fromEntries(PAGES) as Readonly<Record<string, string>>),
    enablePinPoker: 'true',
    openPinPokerInExternal: 'true',
    showImportantNoticePokerDisclaimer: 'true',
  },
};
