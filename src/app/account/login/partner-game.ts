import { AppNavigationRoutes } from '../../routing/named-routes';

/** A partner's game to open after the login. */
export interface PartnerGame {
  readonly easitGameId?: string | null;
  readonly vorivGameId?: string | null;
}

/** What to open after the login. If nothing is set, it is the home page. */
export interface LoginGoal extends PartnerGame {
  /** The page that requires the login. */
  readonly redirectUrl?: string | null;
}

/** Returns the query of the login page, "?easitGameId=…", or an empty string without a game. */
export function loginPathSuffix({ easitGameId, vorivGameId }: PartnerGame): string {
  if (easitGameId) return `?easitGameId=${encodeURIComponent(easitGameId)}`;
  return vorivGameId ? `?vorivGameId=${encodeURIComponent(vorivGameId)}` : '';
}

/** Returns the address that opens the game after the login, or an empty string without a game. */
export function partnerGameAddress({ easitGameId, vorivGameId }: PartnerGame): string {
  const game = easitGameId || vorivGameId;
  if (!game) return '';
  const route = easitGameId ? AppNavigationRoutes.EASIT_SLOT : AppNavigationRoutes.VORIV_SLOT;
  return `/${route}?action=game-${encodeURIComponent(game)}`;
}
