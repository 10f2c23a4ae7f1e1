/**
 * Navigates back from the current page. For `history.back()`, every page opened inside an iframe is a step, too,
 * so the user would go back through all pages of a game before leaving it.
 */
export function stepBack(): void {
  // Older browsers have no Navigation API.
  const { navigation } = window as { readonly navigation?: Navigation };
  if (!navigation?.canGoBack) return history.back();
  const { committed, finished } = navigation.back();
  // Both promises reject if the user navigates elsewhere in the meantime.
  for (const step of [committed, finished]) step?.catch(() => undefined);
}
