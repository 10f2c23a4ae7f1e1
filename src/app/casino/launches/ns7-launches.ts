import { convertCurrency } from '../../core/settings/convert-currency';
import type { ApplicationType } from '../../core/settings/view-type';
import { fillAddress } from './game-address';
import type { Launch } from './launch';
import { getNs7GameLang } from './provider-languages';

/** The name of each view type in settings, and the name of its layout at the provider. */
const DEVICES: Record<ApplicationType, { readonly setting: string; readonly layout: string }> = {
  MOBILE: { setting: 'Mobile', layout: 'mob' },
  DESKTOP: { setting: 'Desk', layout: '' },
  KIOSK: { setting: 'Kiosk', layout: 'terminal' },
};

/**
 * Some games have their own address, in one table for real money and one for demos. The table for the requested
 * mode decides whether a game is listed.
 */
export const ns7Game: Launch = async ({ game: { gameId }, demo }, context) => {
  const { currency, language, parameters, token, user } = context;
  const { setting, layout } = DEVICES[context.application ?? 'MOBILE'];
  const listedAddress = (forDemo: boolean) => {
    const table = `NS7_GAME_${forDemo ? 'DEMO' : ''}URL_CONFIGURATION_${setting.toUpperCase()}`;
    return parameters.convertNsoftTokenToMap(parameters.getParameterValue(table)).get(gameId);
  };
  // With a session, the game is always played for real money, even if a demo was requested.
  const isDemo = !token;
  const mode = isDemo ? 'Demo' : '';
  const isListed = listedAddress(demo) !== undefined;
  const template = isListed
    ? listedAddress(isDemo)
    : parameters.getIcParameterValue(`ns7VirtualGames${setting}${mode}Url`);
  return fillAddress(template, {
    gameId,
    lang: getNs7GameLang(language),
    currency: convertCurrency(currency),
    ...(!isListed && { layout }),
    ...(!isDemo && { token, id: user?.uuid }),
    ...(!isDemo && isListed && { playerId: user?.uuid }),
  });
};
