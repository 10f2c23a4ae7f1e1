import { AppNavigationRoutes } from '../../routing/named-routes';

/** The game of a partner that a login was opened for. */
export interface PartnerGame {
  readonly easitGameId?: string | null;
  readonly vorivGameId?: string | null;
}

/** What a login was opened for; one for nothing leads home. */
export interface LoginGoal extends PartnerGame {
  /** The page of the client that asks for it. */
  readonly redirectUrl?: string | null;
}

/** "?easitGameId=…" for the address of the login page; empty without a game. */
export function loginPathSuffix({ easitGameId, vorivGameId }: PartnerGame): string {
  if (easitGameId) return `?easitGameId=${encodeURIComponent(easitGameId)}`;
  return vorivGameId ? `?vorivGameId=${encodeURIComponent(vorivGameId)}` : '';
}

/** Where the game goes on after the login; empty without a game. */
export function partnerGameAddress({ easitGameId, vorivGameId }: PartnerGame): string {
  const game = easitGameId || vorivGameId;
  if (!game) return '';
  const route = easitGameId ? AppNavigationRoutes.EASIT_SLOT : AppNavigationRoutes.VORIV_SLOT;
  return `/${route}?action=game-${encodeURIComponent(game)}`;
}
