import { convertCurrency } from '../../core/settings/convert-currency';
import type { ApplicationType } from '../../core/settings/view-type';
import { fillAddress } from './game-address';
import type { Launch, LaunchSurroundings } from './launch';
import { getNs7GameLang } from './provider-languages';

/** How settings name a kind of device, and how the provider calls its layout. */
const DEVICES: Record<ApplicationType, { readonly setting: string; readonly layout: string }> = {
  MOBILE: { setting: 'Mobile', layout: 'mob' },
  DESKTOP: { setting: 'Desk', layout: '' },
  KIOSK: { setting: 'Kiosk', layout: 'terminal' },
};

/** Some games have an address of their own; whether one has, the table of the demos says for a demo. */
export const ns7Game: Launch = async ({ game, demo }, around) => {
  const { currency, language, parameters, token, user } = around;
  const { setting, layout } = DEVICES[around.application ?? 'MOBILE'];
  const isListed = getCoParamUrlForNs7Game(game.gameId, demo, setting, around) !== undefined;
  // A session plays for real, whatever was asked for.
  const isDemo = !token;
  const template = isListed
    ? getCoParamUrlForNs7Game(game.gameId, isDemo, setting, around)
    : parameters.getIcParameterValue(`ns7VirtualGames${setting}${isDemo ? 'Demo' : ''}Url`);
  return fillAddress(template, {
    gameId: game.gameId,
    lang: getNs7GameLang(language),
    currency: convertCurrency(currency),
    ...(!isListed && { layout }),
    ...(!isDemo && { token, id: user?.uuid }),
    ...(!isDemo && isListed && { playerId: user?.uuid }),
  });
};

function getCoParamUrlForNs7Game(
  gameId: string,
  demo: boolean,
  setting: string,
  { parameters }: LaunchSurroundings,
) {
  const name = `NS7_GAME_${demo ? 'DEMO' : ''}URL_CONFIGURATION_${setting.toUpperCase()}`;
  return parameters.convertNsoftTokenToMap(parameters.getParameterValue(name)).get(gameId);
}
