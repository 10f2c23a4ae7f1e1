/** Removes the query from the page's address, and with it any tokens that were passed in it. */
export function dropPageQuery({ history, location }: Window): void {
  const address = new URL(location.href);
  address.search = '';
  history.replaceState(history.state, '', address);
}
