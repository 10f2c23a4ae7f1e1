import { EXTERNAL_PATH } from '../../third-party/third-party-settings.ts';
import { externalPageUrl } from '../../toolbar/menu-settings.ts';

/** Phones and desktops use the same pages about poker. */
const PAGES = ['', 'Desk'].flatMap((suffix) => [
  [`pinpoker.gameRules${suffix}`, externalPageUrl('poker-rules')],
  [`pinpoker.advice${suffix}`, externalPageUrl('poker-advice')],
  [`pinpoker.termsAndConditions${suffix}`, externalPageUrl('poker-terms')],
]);

export const POKER_SETTINGS = {
  properties: { 'pinpoker.download': `${EXTERNAL_PATH}/poker` },
  parameters: {
    ...(Object.fromEntries(PAGES) as Readonly<Record<string, string>>),
    enablePinPoker: 'true',
    openPinPokerInExternal: 'true',
    showImportantNoticePokerDisclaimer: 'true',
  },
};
