/** Takes the query out of the page address, and with it the tokens that were handed over in it. */
export function dropPageQuery({ history, location }: Window): void {
  const address = new URL(location.href);
  address.search = '';
  history.replaceState(history.state, '', address);
}
