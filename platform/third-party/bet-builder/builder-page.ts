export interface BuilderTip {
  readonly code: number;
  readonly specialValue: string;
  readonly caption: string;
  readonly odd: number;
}

/** A market. Only one of its tips can be part of a combination. */
export interface BuilderMarket {
  readonly name: string;
  readonly tips: readonly BuilderTip[];
}

/**
 * Runs in an iframe: combines tips of one match, and sends the bet to the surrounding page in the format of one
 * of the two providers. Sent to the browser as source text, so it must not use anything outside of this
 * function.
 */
export function builderPage(): void {
  const query = new URLSearchParams(location.search);
  const match = query.get('eid') ?? query.get('fixture') ?? '';
  const takesStake = query.has('eid');
  const language = query.get('language') ?? query.get('culture')?.split('-')[0] ?? '';
  const textOf = (local: string, english: string) => (language === 'en' ? english : local);
  const chosen = new Map<string, BuilderTip>();

  const make = (name: string, text = '', ...content: Node[]): HTMLElement => {
    const element = document.createElement(name);
    element.append(text, ...content);
    return element;
  };
  const stake = Object.assign(document.createElement('input'), {
    type: 'number',
    value: query.get('minPayIn') ?? '',
    ariaLabel: textOf('Ulog', 'Stake'),
  });
  const payIn = make('button') as HTMLButtonElement;
  const news = make('p');
  news.role = 'status';

  const price = () => [...chosen.values()].reduce((all, { odd }) => all * odd, 1);
  const update = () => {
    payIn.disabled = chosen.size < 2;
    payIn.textContent = `${textOf('Uplati', 'Place bet')} ${chosen.size ? price().toFixed(2) : ''}`;
  };

  const row = ({ name, tips }: BuilderMarket) => {
    const buttons = tips.map((tip) => {
      const button = make('button', `${tip.caption} `, make('b', tip.odd.toFixed(2)));
      button.onclick = () => {
        if (chosen.get(name) === tip) chosen.delete(name);
        else chosen.set(name, tip);
        for (const [i, other] of buttons.entries()) {
          other.ariaPressed = String(chosen.get(name) === tips[i]);
        }
        update();
      };
      return button;
    });
    return make('fieldset', '', make('legend', name), ...buttons);
  };

  payIn.onclick = async () => {
    const tips = [...chosen.values()].map(({ code, specialValue }) => `${code}/${specialValue}`);
    const bet = new URLSearchParams({ price: price().toFixed(2), tips: tips.join(';') });
    if (takesStake) bet.set('stake', stake.value);
    news.textContent = '';
    const response = await fetch(`message.json?${bet}`);
    parent.postMessage(await response.json(), '*');
  };
  onmessage = ({ data }) => {
    if (data?.success === undefined) return;
    news.textContent = data.success
      ? textOf('Opklada je poslata.', 'The bet has been sent.')
      : textOf('Ulog nije u dozvoljenim granicama.', 'The stake is outside the limits.');
  };

  const load = async () => {
    const response = await fetch(`markets.json?match=${match}&language=${language}`);
    const markets = (await response.json()) as readonly BuilderMarket[];
    const foot = make('footer', '', ...(takesStake ? [stake] : []), payIn);
    document.body.replaceChildren(...markets.map(row), foot, news);
    update();
  };
  void load();
}
