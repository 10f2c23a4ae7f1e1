const PATIENCE = 10_000;

/**
 * Whether the site has another release than this page by now. What the page has not downloaded of its own is
 * gone then, and only a page loaded anew opens it. As that one has the new release, this never goes in circles.
 */
export async function hasNewRelease(): Promise<boolean> {
  // The built page names the files of its release.
  const files = document.querySelector('script[type=importmap]')?.textContent;
  if (!files) return false;
  try {
    const signal = AbortSignal.timeout(PATIENCE);
    const page = await (
      await fetch(new URL('index.html', document.baseURI), { cache: 'no-store', signal })
    ).text();
    return page.includes('type="importmap"') && !page.includes(files);
  } catch {
    return false;
  }
}
