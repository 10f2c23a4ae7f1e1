/**
 * Opens an external page that expects a POST form, in this tab or in an iframe. Sends the fields in the given
 * order.
 */
export function postForm(address: string, fields: Readonly<Record<string, string>>, target = '_self'): void {
  const form = document.createElement('form');
  Object.assign(form, { id: 'paymentForm', method: 'post', action: address, target, hidden: true });
  for (const [name, value] of Object.entries(fields))
    form.append(Object.assign(document.createElement('input'), { type: 'hidden', name, value }));
  document.body.append(form);
  form.submit();
  form.remove();
}
