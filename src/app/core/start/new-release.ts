const PATIENCE = 10_000;

/**
 * Whether the site has another release than this page by now. What the page has not downloaded of its own is
 * gone then, and only a page loaded anew opens it. As that one has the new release, this never goes in circles.
 */
export async function hasNewRelease(): Promise<boolean> {
  // Each release has a program of its own name.
  const program = document.querySelector('script[src^=main]')?.getAttribute('src');
  if (!program) return false;
  try {
    const signal = AbortSignal.timeout(PATIENCE);
    const page = await (
      await fetch(new URL('index.html', document.baseURI), { cache: 'no-store', signal })
    ).text();
    return page.includes('src="main') && !page.includes(program);
  } catch {
    return false;
  }
}
