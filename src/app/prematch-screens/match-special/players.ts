/** What the choice of the players' lines begins with; their sport follows. */
export const PLAYERS = 'players.';
