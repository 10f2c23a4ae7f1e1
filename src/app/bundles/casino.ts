import './every-visit';

export { OddinPageModule } from '../casino/esports/oddin-page/oddin-page';
export { LobbyGamePageModule } from '../casino/games/game-page/game-page';
export { LobbyPageModule } from '../casino/lobbies/lobby-page/lobby-page';
export { LobbySearchPageModule } from '../casino/lobbies/lobby-search-page/lobby-search-page';
export { ExternalLinkFramePageModule } from '../casino/external-sites/external-link-frame-page/external-link-frame-page';
export { PokerPageModule } from '../casino/poker/poker-page/poker-page';

export { JackpotWinnersModal } from '../casino/jackpots/jackpot-winners-modal/jackpot-winners-modal';
export { GamePlayModal } from '../casino/lobbies/game-play-modal/game-play-modal';
export { PokerTransfer } from '../casino/poker/poker-transfer/poker-transfer';
export { TournamentDetails } from '../casino/poker/tournament-details/tournament-details';
