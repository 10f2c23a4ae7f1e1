/** Answer of a field's iframe: a token, or the errors in the card data. */
interface Answer {
  readonly token?: string;
  readonly errors?: readonly { readonly attribute: string }[];
}

/**
 * The gateway's script in the client's page. Its fields are iframes of the gateway, so the page can't read the
 * card data. Its source is copied to the page, so it can't use anything outside of itself.
 */
export function paymentScript(): void {
  const source = (document.currentScript as HTMLScriptElement).src;
  let fields = 0;

  /** Adds an iframe with a field, and returns it with a function for sending messages to it. */
  async function addField(container: string, query: Record<string, string>) {
    const frame = document.createElement('iframe');
    frame.name = `card-field-${++fields}`;
    frame.title = query['field']!;
    frame.style.cssText = 'display: block; width: 100%; height: 100%; border: 0';
    frame.src = String(new URL(`field?${new URLSearchParams(query)}`, source));
    const loaded = new Promise((resolve) => (frame.onload = resolve));
    document.getElementById(container)!.replaceChildren(frame);
    await loaded;
    const ask = (message: object) =>
      new Promise<Answer>((resolve) => {
        const { port1, port2 } = new MessageChannel();
        port1.onmessage = ({ data }) => resolve(data);
        frame.contentWindow!.postMessage(message, new URL(source).origin, [port2]);
      });
    return { frame, ask };
  }
  type Field = Awaited<ReturnType<typeof addField>>;

  class PaymentJs {
    number?: Field;
    cvv?: Field;

    async init(key: string, numberId: string, cvvId: string, ready: (script: PaymentJs) => void) {
      this.cvv = await addField(cvvId, { key, field: 'cvv' });
      this.number = await addField(numberId, { key, field: 'number' });
      ready(this);
    }

    async initCvvRefresh(key: string, card: string, cvvId: string, ready: (script: PaymentJs) => void) {
      this.cvv = await addField(cvvId, { key, card, field: 'cvv' });
      ready(this);
    }

    numberOn(_event: 'input', handler: (state: { readonly validNumber: boolean }) => void) {
      addEventListener('message', ({ source: from, data }) => {
        if (from === this.number?.frame.contentWindow) handler(data);
      });
    }

    async tokenize(
      card: object,
      succeed: (token: string, card: object) => void,
      fail: (errors: Answer['errors']) => void,
    ) {
      const { token, errors } = await this.number!.ask({ card, cvvField: this.cvv!.frame.name });
      if (token) succeed(token, card);
      else fail(errors);
    }

    async refreshCvv(succeed: () => void, fail: (errors: Answer['errors']) => void) {
      const { errors } = await this.cvv!.ask({});
      if (errors) fail(errors);
      else succeed();
    }

    focusCvv() {
      void this.cvv?.ask({ focus: true });
    }
  }
  Object.assign(window, { PaymentJs });
}

/** Runs in a field's iframe. Only this script sends the card data to the gateway. */
export function cardField(isCardNumber: (digits: string) => boolean): void {
  const field = document.querySelector('input')!;
  const known = Object.fromEntries(new URLSearchParams(location.search));
  field.oninput = () => {
    const validNumber = isCardNumber(field.value.replace(/\s/g, ''));
    if (field.name === 'number') parent.postMessage({ validNumber }, '*');
  };
  addEventListener('message', async ({ data: { focus, card, cvvField }, ports: [port] }) => {
    if (focus) return field.focus();
    const siblings = parent.frames as unknown as Record<string, Window>;
    const cvv = card ? siblings[cvvField]!.document.querySelector('input')!.value : field.value;
    const response = await fetch(card ? 'tokens' : 'cvv', {
      method: 'POST',
      body: JSON.stringify({ ...known, ...card, number: field.value, cvv }),
    });
    port!.postMessage(await response.json());
  });
}
