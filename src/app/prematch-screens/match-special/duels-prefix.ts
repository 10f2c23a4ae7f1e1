/** Prefix of the selected bet line if it stands for the duels of a super match. Their sport follows it. */
export const DUELS_PREFIX = 'players.';
