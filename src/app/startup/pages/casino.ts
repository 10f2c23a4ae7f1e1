import type { Routes } from '@angular/router';

type LoadPage = () => Promise<Routes>;

export const LobbyPageModule: LoadPage = () =>
  import('../../casino/lobbies/lobby-page/lobby-page').then((m) => m.LobbyPageModule);

export const LobbySearchPageModule: LoadPage = () =>
  import('../../casino/lobbies/lobby-search-page/lobby-search-page').then((m) => m.LobbySearchPageModule);

export const LobbyGamePageModule: LoadPage = () =>
  import('../../casino/games/game-page/game-page').then((m) => m.LobbyGamePageModule);

export const ExternalLinkFramePageModule: LoadPage = () =>
  import('../../casino/outside-sites/external-link-frame-page/external-link-frame-page').then(
    (m) => m.ExternalLinkFramePageModule,
  );

export const OddinPageModule: LoadPage = () =>
  import('../../casino/esports/oddin-page/oddin-page').then((m) => m.OddinPageModule);

export const PokerPageModule: LoadPage = () =>
  import('../../casino/poker/poker-page/poker-page').then((m) => m.PokerPageModule);
