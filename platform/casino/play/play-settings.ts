import { EXTERNAL_PATH } from '../../third-party/third-party-settings.ts';
import { OTHER_SITE } from '../../third-party/other-site.ts';

/** Address of the page that stands in for a provider's games. */
export const page = (provider: string) => `${EXTERNAL_PATH}/games/${provider}`;

const NS7 = `${OTHER_SITE}${page('NS7')}`;
const NS7_REAL = `${NS7}?game=$gameId$&layout=$layout$&token=$token$&id=$id$&lang=$lang$&currency=$currency$`;
const NS7_DEMO = `${NS7}?game=$gameId$&layout=$layout$&lang=$lang$&currency=$currency$`;
const NS7_OWN = `lucky_draw_6@${NS7}?game=$gameId$&token=$token$&id=$id$&player=$playerId$&lang=$lang$&currency=$currency$`;

/** Addresses of the games of each provider, and the ids that the operator has there. */
export const PLAY_SETTINGS: Readonly<Record<string, string>> = {
  tangenteGameOperatorId: 'korvan',
  belatraCasinoId: '77',
  endorphinaDemoGameServerUrl: page('ENDORPHINA'),
  endorphinaGameUrl: page('ENDORPHINA'),
  endorphinaNodeId: '5',
  hacksawIframeUrl: `${page('HACKSAW')}?gameid=$gameId$&channel=$channel$&language=$lang$&currency=$curr$&mode=$mode$&token=$token$&lobbyurl=$lobbyUrl$`,
  apolloDemoUrl: `${page('APOLLO_GMS')}?game=$gameName$&mode=$mode$&lang=$lang$&back=$backUrl$`,
  apolloRealMoneyUrl: `${page('APOLLO_GMS')}?token=$authToken$&player=$playerId$&game=$gameName$&currency=$currency$&mode=$mode$&lang=$lang$&back=$backUrl$`,
  playNGoIntegrationPID: '31',
  playNGoIframeUrl: `${page('PLAYNGO')}?pid=\${pid}&gid=\${gid}&channel=\${channel}&lang=\${lang}&practice=\${practice}&origin=\${origin}`,
  egtFreeGameServerURL: page('EGT'),
  egtGameServerUrl: page('EGT'),
  egtGameDefaultCountry: 'RS',
  globalbetIFrameUrl: `${page('GLOBAL_BET')}?`,
  globalbetIFrameSubUrl: '/${appropriateJsp}?skin=${skin}&locale=${locale}&agent=${agent}',
  globalbetIFrameAppropriateJsp: 'web.jsp',
  globalbetIFrameSkin: 'korvan',
  liwWidgetURL: `${EXTERNAL_PATH}/casino/widgets.js`,
  ns7VirtualGamesMobileUrl: NS7_REAL,
  ns7VirtualGamesDeskUrl: NS7_REAL,
  ns7VirtualGamesKioskUrl: NS7_REAL,
  ns7VirtualGamesMobileDemoUrl: NS7_DEMO,
  ns7VirtualGamesDeskDemoUrl: NS7_DEMO,
  ns7VirtualGamesKioskDemoUrl: NS7_DEMO,
  vivoGamesOperatorId: '900',
  vivoGamesGameUrl: `${page('VIVO_GAMES')}?token=$token$&operatorId=$operatorId$&tableid=$tableid$&limitId=$limitId$&variant=$variant$&language=$language$&isswitchlobby=$isswitchlobby$&application=$Application$`,
  vivoGamesSpinomenalUrl: `${page('VIVO_GAMES')}?funMode=$funMode$&token=$token$&GameID=$GameID$`,
  vivoGamesBetsoftDemoUrl: `${page('VIVO_GAMES')}?gameId=$gameId$&lang=$lang$`,
  vivoGamesBetsoftUrl: `${page('VIVO_GAMES')}?token=$Token$&gameId=$GameID$&lang=$lang$`,
  vivoGamesTomHornDemoUrl: `${page('VIVO_GAMES')}?gameId=$gameID$&lang=$lang$`,
  vivoGamesTomHornUrl: `${page('VIVO_GAMES')}?lobby=$lobby$&token=$Token$&lang=$lang$&gameId=$GameID$`,
  vivoGamesPlatipusDemoUrl: `${page('VIVO_GAMES')}?gameconfig=$gameconfig$&lang=$lang$&lobby=$lobby$`,
  vivoGamesPlatipusUrl: `${page('VIVO_GAMES')}?token=$token$&gameId=$gameconfig$&lang=$lang$`,
};

/** Further settings, which clients read from the server parameters. Some apply to single games only. */
export const PLAY_SERVER_SETTINGS: Readonly<Record<string, readonly [type: string, value: unknown]>> = {
  NS7_GAME_URL_CONFIGURATION_MOBILE: ['S', NS7_OWN],
  NS7_GAME_URL_CONFIGURATION_DESK: ['S', NS7_OWN],
  VUDO_EGT_GAMES_PORTAL_CODE: ['S', 'korvan_slots'],
};
