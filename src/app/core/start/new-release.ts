const CHECK_TIMEOUT = 10_000;

/**
 * Returns whether the site has a newer release than this page. The chunks that this page has not downloaded yet
 * are then gone, and only a reload helps. The reloaded page has the new release, so this can't cause a reload
 * loop.
 */
export async function hasNewRelease(): Promise<boolean> {
  // The name of the main script differs in each release.
  const mainScript = document.querySelector('script[src^=main]')?.getAttribute('src');
  if (!mainScript) return false;
  try {
    const signal = AbortSignal.timeout(CHECK_TIMEOUT);
    const response = await fetch(new URL('index.html', document.baseURI), { cache: 'no-store', signal });
    const page = await response.text();
    return page.includes('src="main') && !page.includes(mainScript);
  } catch {
    return false;
  }
}
