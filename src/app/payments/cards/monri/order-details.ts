/** Parses the gateway's data about an order: either "name=value,…" after a "?", or JSON. */
export function orderDetails(text: string | null | undefined): Readonly<Record<string, unknown>> {
  if (!text) return {};
  const listed = text.split('?')[1];
  if (listed !== undefined)
    return Object.fromEntries(listed.split(',').map((detail) => detail.split('=').slice(0, 2)));
  try {
    return JSON.parse(text) ?? {};
  } catch {
    return {};
  }
}
