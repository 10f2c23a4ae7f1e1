interface Options {
  readonly locale?: string;
  readonly fonts?: readonly { readonly family: string; readonly src: string }[];
  readonly style?: { readonly input?: Readonly<Record<string, Readonly<Record<string, string>>>> };
  readonly tokenizePanOffered?: boolean;
}

/**
 * Runs in the gateway's iframe: shows the card fields, tells the client's page which of them are valid, and
 * pays. For a saved card, only the CVV is needed.
 */
export function cardFields(savedNumber: string | null, isCardNumber: (digits: string) => boolean): void {
  const options = JSON.parse(new URLSearchParams(location.search).get('options') ?? '{}') as Options;
  const textOf = (local: string, english: string) => (options.locale === 'en' ? english : local);
  const postToClient = (message: object) => parent.postMessage(message, '*');
  const { base, invalid } = options.style?.input ?? {};
  for (const { family, src } of options.fonts ?? [])
    void new FontFace(family, `url(${JSON.stringify(src)})`).load().then(
      (font) => document.fonts.add(font),
      () => undefined,
    );

  const field = (name: string, label: string, length: number, isRight: (text: string) => boolean) => {
    const input = Object.assign(document.createElement('input'), {
      placeholder: label,
      ariaLabel: label,
      inputMode: 'numeric',
      autocomplete: 'off',
      maxLength: length,
    });
    Object.assign(
      input.style,
      { boxSizing: 'border-box', width: '100%', padding: '0 8px', borderRadius: '4px' },
      base,
    );
    input.oninput = () => {
      const valid = isRight(input.value);
      Object.assign(input.style, base, input.value && !valid ? invalid : {});
      postToClient({ field: name, valid });
    };
    return input;
  };
  const number = field('card_number', textOf('Broj kartice', 'Card number'), 19, (text) =>
    isCardNumber(text.replace(/\s/g, '')),
  );
  const expiry = field('expiry_date', textOf('MM/GG', 'MM/YY'), 5, (text) =>
    /^(0[1-9]|1[0-2])\/?\d\d$/.test(text),
  );
  const cvv = field('cvv', 'CVV', 3, (text) => /^\d{3}$/.test(text));
  const save = Object.assign(document.createElement('input'), { type: 'checkbox' });
  const saveLine = document.createElement('label');
  saveLine.append(save, textOf(' Sačuvaj karticu', ' Save the card'));

  document.body.style.cssText =
    'display: grid; grid-template-columns: 1fr 1fr; gap: 8px; margin: 0; font: 12px system-ui; background: #fff; color: #101314';
  number.style.gridColumn = saveLine.style.gridColumn = '1 / -1';
  if (savedNumber) {
    Object.assign(number, { value: savedNumber, disabled: true });
    document.body.append(number, cvv);
    for (const name of ['card_number', 'expiry_date']) postToClient({ field: name, valid: true });
  } else {
    document.body.append(number, expiry, cvv, ...(options.tokenizePanOffered ? [saveLine] : []));
  }

  onmessage = async ({ source }) => {
    if (source !== parent) return;
    const [month = '', year = ''] = expiry.value.split(/\/|(?<=^\d\d)(?=\d)/);
    const body = JSON.stringify({ number: number.value, month, year, cvv: cvv.value, isSaved: save.checked });
    try {
      const response = await (await fetch(location.pathname, { method: 'POST', body })).json();
      if (!response.checkAt) return postToClient(response);
      postToClient({ height: 420 });
      location.href = response.checkAt;
    } catch {
      postToClient({ isLost: true });
    }
  };
}
