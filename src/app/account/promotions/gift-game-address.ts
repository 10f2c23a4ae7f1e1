/**
 * Returns the address of the external game in which a gift is won. Placeholders such as "$username$" are
 * replaced; an address without them gets a query instead.
 */
export function giftGameAddress(
  template: string,
  username: string,
  giftCode: string,
  uuid: string,
  code: string,
): string {
  const name = encodeURIComponent(username);
  if (!template.includes('$username$'))
    return `${template}?username=${name}&game_gift_code=${giftCode}&uuid=${uuid}&code=${code}`;
  const values = { username: name, game_gift_code: giftCode, uuid, code };
  return Object.entries(values).reduce(
    (address, [key, value]) => address.replace(`$${key}$`, () => value),
    template,
  );
}
