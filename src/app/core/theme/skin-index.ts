/**
 * Returns the skin's style sheets from the index page of the skin site. The page is only parsed; none of its
 * scripts run.
 */
export function skinStylesheets(indexPage: string, name: string): string[] {
  const page = new DOMParser().parseFromString(indexPage, 'text/html');
  const addresses = [...page.querySelectorAll('link')].map((link) => link.getAttribute('href') ?? '');
  return addresses.filter((address) => address.startsWith(name));
}
