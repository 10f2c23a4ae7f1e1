/**
 * Leads back from the page that is shown. To the browser's own way back, every page that somebody has opened within a
 * frame is a step, too: it would lead through a game's pages before it leaves the game.
 */
export function stepBack(): void {
  // Older browsers know no steps of the page alone.
  const { navigation } = window as { readonly navigation?: Navigation };
  if (!navigation?.canGoBack) return history.back();
  const { committed, finished } = navigation.back();
  // Whoever goes elsewhere meanwhile is not led back.
  for (const step of [committed, finished]) step?.catch(() => undefined);
}
