/**
 * Looks up the code of an action in a list like "Registration@REG1#Deposit@DEP1". Returns the action's own name
 * if the list has no code for it.
 */
export function affiliateActionCode(codes: string | null | undefined, action: string): string {
  const entries = (codes ?? '').split('#').map((entry) => entry.split('@'));
  return entries.find((entry) => entry.length === 2 && entry[0] === action)?.[1] ?? action;
}

/** Returns "PAP_12_7f3a" for merchant 12 and the affiliate "7f3a#campaign". */
export function affiliateRegistrationId(
  merchant: string | null | undefined,
  affiliateId: string,
  suffix?: string,
): string {
  return ['PAP', merchant, affiliateId.split('#')[0], ...(suffix ? [suffix] : [])].join('_');
}

/** Fills in the placeholders of the postback's URL. The values are URL-encoded. */
export function fillPostback(template: string, uid: string, orderId: string): string {
  return template
    .replace('{uid}', () => encodeURIComponent(uid))
    .replace('{order_id}', () => encodeURIComponent(orderId));
}
