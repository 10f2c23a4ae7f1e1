/** The duels of a super match have bet lines with this prefix, followed by the code of their sport. */
export const DUELS_PREFIX = 'players.';
