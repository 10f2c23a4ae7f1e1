/** "Registration@REG1#Deposit@DEP1": the code of an action, else its own name. */
export function affiliateActionCode(codes: string | null | undefined, action: string): string {
  const entries = (codes ?? '').split('#').map((entry) => entry.split('@'));
  return entries.find((entry) => entry.length === 2 && entry[0] === action)?.[1] ?? action;
}

/** "PAP_12_7f3a" for merchant 12 and the affiliate "7f3a#campaign". */
export function affiliateRegistrationId(
  merchant: string | null | undefined,
  affiliateId: string,
  suffix?: string,
): string {
  return ['PAP', merchant, affiliateId.split('#')[0], ...(suffix ? [suffix] : [])].join('_');
}

/** The postback's address; the values go into it as query text, whatever they hold. */
export function fillPostback(template: string, uid: string, orderId: string): string {
  return template
    .replace('{uid}', () => encodeURIComponent(uid))
    .replace('{order_id}', () => encodeURIComponent(orderId));
}
