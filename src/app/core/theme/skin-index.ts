/** The style sheets that a skin site's index page names; the page is read as text, nothing of it runs. */
export function skinStylesheets(indexPage: string, name: string): string[] {
  const page = new DOMParser().parseFromString(indexPage, 'text/html');
  const addresses = [...page.querySelectorAll('link')].map((link) => link.getAttribute('href') ?? '');
  return addresses.filter((address) => address.startsWith(name));
}
