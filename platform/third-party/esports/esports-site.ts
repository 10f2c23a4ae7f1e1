/*
 * Runs the esports page as one function with its state in local variables: the current view, the
 * latest matches and the chosen selections. Handlers change that state and then call `draw`, which
 * rebuilds the matches and the slip from it. A timer reloads the matches and carries new odds over
 * to the slip. Clicks, page changes and accepted bets are also reported to the surrounding page as
 * messages. Paying posts the slip to the server and empties it only when a ticket ID comes back.
 */
import type { EsportsMatch, EsportsSelection } from './esports-offer.ts';

interface Settings {
  /**
   * Only the initial value of the stake field; the field itself does not enforce it.
   */
  readonly lowestStake: number;
  readonly words: Readonly<
    Record<'live' | 'upcoming' | 'back' | 'stake' | 'pay' | 'logIn' | 'none' | 'failed', string>
  >;
}

/**
 * Runs in the esports iframe: list of matches, page of a match, and bet slip. Sent to the browser as source
 * text, so it must not use anything outside of this function.
 */
export function esportsSite({ lowestStake, words }: Settings): void {
  type View = { readonly route: string; readonly type?: string };
  type Market = EsportsMatch['markets'][number];
  const pause = 5000;
  // Token, currency and language, as written into the iframe's name by the script in the client's
  // page. Without them the page still works, but paying only asks the user to log in.
  const visitor = JSON.parse(window.name || '{}') as Record<string, string | undefined>;
  // Keyed by match ID, so a slip holds at most one selection per match; choosing another one
  // replaces it.
  const chosen = new Map<number, EsportsSelection & { readonly match: EsportsMatch }>();
  // Survives redraws, so that `match-in-view` is reported once per match and not at every refresh.
  const seen = new Set<number>();
  let matches: readonly EsportsMatch[] = [];
  /** UUIDs by bet. If the response is lost, the same bet is sent again with the same UUID. */
  const uuids = new Map<string, string>();

  const send = (event: unknown) => parent.postMessage(event, '*');
  const report = (action: string, payload: unknown) => send({ type: 'ANALYTICS', action, payload });
  const make = (name: string, className = '', ...content: (Node | string)[]) => {
    const element = Object.assign(document.createElement(name), { className });
    element.append(...content);
    return element;
  };
  const button = (className: string, act: () => void, isPressed: boolean, ...content: (Node | string)[]) => {
    const element = make('button', className, ...content);
    element.onclick = act;
    element.ariaPressed = String(isPressed);
    return element;
  };
  const titleOf = ({ matchName }: EsportsMatch) => matchName.replace(' vs ', ' – ');

  /** Reads the page to open from the iframe's URL, where it is base64-encoded JSON. */
  const readView = (): View => {
    // Without the parameter, `atob` decodes the text `null` into something that is not JSON. That
    // error and a damaged value both lead to the timeline.
    try {
      return JSON.parse(atob(new URLSearchParams(location.search).get('route')!));
    } catch {
      return { route: '/timeline' };
    }
  };
  let view = readView();
  // `view` has to be set before `draw`, which reads it to decide what to show.
  const go = (next: View) => {
    view = next;
    send({ type: 'ROUTE_CHANGE', route: btoa(JSON.stringify(next)) });
    draw();
    scrollTo(0, 0);
  };

  const tip = (match: EsportsMatch, { marketGroupName }: Market, selection: EsportsSelection) => {
    const { matchId, markets: _, ...about } = match;
    // Fixed when the button is built. This stays correct because each change to `chosen` is
    // followed by a redraw with new buttons.
    const isChosen = chosen.get(matchId)?.selectionId === selection.selectionId;
    const choose = () => {
      if (isChosen) chosen.delete(matchId);
      else chosen.set(matchId, { ...selection, match });
      const action = isChosen ? 'ticket-remove-selection' : 'ticket-add-selection';
      report(action, { ...about, ...selection, matchId, marketGroupName });
      // Removes the message about the previous bet. It must happen before `draw`, which keeps the
      // slip visible as long as there is a message.
      news.textContent = '';
      draw();
    };
    const odds = make('b', '', selection.odds.toFixed(2));
    return button('odd', choose, isChosen, make('span', '', selection.outcomeName), odds);
  };
  const tips = (match: EsportsMatch, market: Market) =>
    make('div', 'odds', ...market.selections.map((selection) => tip(match, market, selection)));

  const about = ({ isLive, datePlannedStart, sportName, tournamentName }: EsportsMatch) => {
    const format = { day: 'numeric', month: 'numeric', hour: '2-digit', minute: '2-digit' } as const;
    const time = isLive ? words.live : new Date(datePlannedStart).toLocaleString('de', format);
    return make('small', '', make('b', isLive ? 'live' : '', time), ` ${sportName} · ${tournamentName}`);
  };
  const row = (match: EsportsMatch) => {
    const open = () => {
      report('click-match-detail', match);
      go({ route: `/match/${match.matchId}` });
    };
    if (!seen.has(match.matchId)) report('match-in-view', match);
    seen.add(match.matchId);
    const sides = match.matchName.split(' vs ').map((side) => make('strong', '', side));
    return make(
      'article',
      '',
      button('match', open, false, about(match), ...sides),
      tips(match, match.markets[0]!),
    );
  };
  const timeline = () => {
    // Live matches are the default. If there are none, the upcoming ones appear, even when the
    // live tab was requested.
    const isLive = view.type !== 'upcoming' && matches.some((match) => match.isLive);
    const shown = matches.filter((match) => match.isLive === isLive);
    const tab = (type: 'live' | 'upcoming', isOpen: boolean) =>
      button('', () => go({ route: '/timeline', type }), isOpen, words[type]);
    const tabs = make('nav', '', tab('live', isLive), tab('upcoming', !isLive));
    return [tabs, ...(shown.length ? shown.map(row) : [make('p', '', words.none)])];
  };
  const details = (match: EsportsMatch) => {
    const goBack = () => go({ route: '/timeline', type: match.isLive ? 'live' : 'upcoming' });
    const markets = match.markets.map((market) =>
      make('article', '', make('h2', '', market.marketGroupName), tips(match, market)),
    );
    return [
      make('nav', '', button('', goBack, false, words.back)),
      make('header', '', about(match), make('h1', '', titleOf(match))),
      ...markets,
    ];
  };

  // The parts of the slip are created once, outside `draw`, so that a stake being typed survives
  // the regular redraws.
  const list = make('ul');
  const stake = Object.assign(document.createElement('input'), {
    inputMode: 'decimal',
    ariaLabel: words.stake,
    value: String(lowestStake),
  });
  const pay = make('button', 'pay') as HTMLButtonElement;
  const news = make('p');
  news.role = 'status';
  const slip = make(
    'footer',
    '',
    list,
    make('div', 'sum', stake, make('span', '', visitor['currency'] ?? ''), pay),
    news,
  );

  const draw = () => {
    // `/match/42` gives 42. Any other route gives NaN, which equals no ID, so the timeline
    // appears; the same happens when the open match is no longer offered.
    const code = Number(/^\/match\/(\d+)$/.exec(view.route)?.[1]);
    const match = matches.find(({ matchId }) => matchId === code);
    document.querySelector('main')!.replaceChildren(...(match ? details(match) : timeline()));
    const all = [...chosen.values()];
    list.replaceChildren(
      ...all.map((one) =>
        make('li', '', `${titleOf(one.match)}: ${one.outcomeName} `, make('b', '', one.odds.toFixed(2))),
      ),
    );
    // The total is the product of the odds: 1.50 and 2.00 give 3.00.
    const odds = all.reduce((product, one) => product * one.odds, 1);
    pay.textContent = `${words.pay} ${odds.toFixed(2)}`;
    // `pay.onclick` relies on this to enable its button again after an attempt.
    pay.disabled = false;
    pay.parentElement!.hidden = !all.length;
    // An emptied slip stays visible while it has a message, or the confirmation would vanish
    // together with the selections.
    slip.hidden = !all.length && !news.textContent;
  };

  const payIn = async (token: string) => {
    // Copied before the request, because a refresh can change `chosen` while the response is
    // pending. The report below then describes what was sent.
    const tipped = [...chosen.values()];
    const payin = Number(stake.value.replace(',', '.'));
    // The stake and the selections identify a bet, as in `100,1234/1/2.5`. The odds are not part
    // of it, so a retry after they have moved still has the same UUID.
    const bet = [payin, ...tipped.map(({ selectionId }) => selectionId)].join();
    if (!uuids.has(bet)) uuids.set(bet, crypto.randomUUID());
    const uuid = uuids.get(bet);
    // Two different codes: the outer one is the match, the inner one the tip.
    const matchesOnSlip = tipped.map(({ match, code, specialValue, odds: odd }) => ({
      code: match.matchId,
      tipTypes: [{ code, specialValue, odd, live: match.isLive }],
    }));
    const response = await fetch(`tickets.json?language=${visitor['language']}`, {
      method: 'POST',
      headers: { 'x-auth-token': token },
      body: JSON.stringify({ uuid, payin, systems: [{ hits: [tipped.length], matches: matchesOnSlip }] }),
    });
    const { message, ticketId } = (await response.json()) as { message: string; ticketId?: string };
    news.textContent = message;
    // After a refusal, the selections stay so that the player can change the bet or try again.
    if (!ticketId) return;
    const selections = tipped.map(({ match, ...selection }) => ({ ...match, ...selection }));
    report('bet-accepted', { ticketId, stake: payin, selections });
    send({ type: 'REQUEST_REFRESH_BALANCE' });
    chosen.clear();
    // Forgetting the UUIDs lets the player place the same bet again on purpose, as a new ticket.
    uuids.clear();
  };
  pay.onclick = async () => {
    const token = visitor['token'];
    // Blocks a second click while the request runs. A failed request or an unreadable response
    // ends in the `failed` message, and the final `draw` shows the result in each case.
    pay.disabled = true;
    if (token) await payIn(token).catch(() => (news.textContent = words.failed));
    else news.textContent = words.logIn;
    draw();
  };

  const refresh = async () => {
    const response = await fetch(`matches.json?language=${visitor['language']}`);
    matches = (await response.json()) as readonly EsportsMatch[];
    // All selections on offer, across matches, so that chosen ones can be looked up by ID.
    const open = matches.flatMap(({ markets }) => markets.flatMap(({ selections }) => selections));
    for (const [code, { match, selectionId }] of chosen) {
      const now = open.find((selection) => selection.selectionId === selectionId);
      // Takes over the new odds under the same key, which keeps the order of the slip. A selection
      // that is no longer offered leaves the slip.
      if (now) chosen.set(code, { ...now, match });
      else chosen.delete(code);
    }
    draw();
  };
  const start = async () => {
    // Hidden until the first `draw`, which only happens after two requests.
    slip.hidden = true;
    document.body.append(slip);
    const response = await fetch('first-messages.json');
    for (const message of (await response.json()) as unknown[]) send(message);
    // Awaited, so the regular refreshes start only after the first list has been drawn.
    await refresh();
    setInterval(() => void refresh(), pause);
  };
  void start();
}
