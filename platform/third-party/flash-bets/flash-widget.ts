/**
 * Runs in the page: the player chooses a match and bets on short questions about it. The client shows the video
 * stream in the area above. Sent to the browser as source text, so it must not use anything outside of this
 * function.
 */
export function flashWidget(): void {
  // The part of an event in `events.json` that is read here. The id is a number in the data, but a
  // string in the configuration and in the reported event.
  interface Game {
    readonly game_id: number;
    readonly home: string;
    readonly away: string;
  }
  interface Config {
    readonly lang?: string;
    readonly game_id?: string;
    readonly showOnlyBackButton?: string;
  }

  // Must be read while the script first runs, because `currentScript` is null in later callbacks.
  // The file is looked up next to the script: `/flash-bets/widget.js` leads to
  // `/flash-bets/events.json`.
  const events = new URL('events.json', (document.currentScript as HTMLScriptElement).src);
  // Any other language, and a missing one, gets the local texts.
  const isEnglish = (lang: string | undefined) => lang === 'en';
  // `field` takes these apart by position: local text, English text, odds for yes, odds for no.
  const questions = [
    ['Gol u narednih 5 minuta?', 'A goal in the next 5 minutes?', 3.4, 1.28],
    ['Korner u narednih 5 minuta?', 'A corner in the next 5 minutes?', 1.85, 1.9],
    ['Karton u narednih 10 minuta?', 'A card in the next 10 minutes?', 2.6, 1.45],
  ] as const;
  // The component has no shadow root, so these rules apply to the whole page. The prefix
  // `app-kero` keeps them off the client's own elements.
  const style = `
    app-kero { display: flex; flex-direction: column; min-height: 100%; background: #10131a; color: #f2f4f8;
      font: 14px/1.4 system-ui, sans-serif }
    app-kero header { display: flex; align-items: center; gap: 8px; padding: 4px 12px; background: #1b2030 }
    app-kero h2 { flex: 1; margin: 0; font-size: 15px }
    app-kero button { min-height: 44px; border: 0; border-radius: 6px; padding: 0 14px; background: #2a3147;
      color: inherit; font: inherit; cursor: pointer }
    app-kero button[aria-pressed=true] { background: #ffc53d; color: #10131a }
    app-kero nav { display: flex; gap: 8px; padding: 8px 12px; overflow-x: auto }
    app-kero nav button { flex: none; max-width: 240px; overflow: hidden; text-overflow: ellipsis;
      white-space: nowrap }
    app-kero fieldset { display: grid; grid-template-columns: 1fr 1fr; gap: 8px; border: 0; margin: 0;
      padding: 8px 12px }
    app-kero legend { padding: 8px 0 }`;

  class Widget extends HTMLElement {
    private config: Config = {};
    /**
     * Made once and put back by `open`, so its content isn't lost when the rest is rebuilt.
     */
    private readonly stream = Object.assign(document.createElement('div'), { id: 'streamContainer' });
    private readonly heading = document.createElement('h2');
    private readonly games = document.createElement('nav');
    private readonly bets = document.createElement('div');

    /**
     * Setting it again on a connected element rebuilds the content and loads the matches anew.
     */
    set initconfig(config: Config) {
      this.config = config;
      if (this.isConnected) void this.open();
    }

    connectedCallback(): void {
      // A property that was set before this class was defined hides the setter.
      const early = Object.getOwnPropertyDescriptor(this, 'initconfig');
      if (!early) return;
      // The element's own property has to go first. Otherwise the next assignment would just
      // overwrite it, and the setter wouldn't run.
      Reflect.deleteProperty(this, 'initconfig');
      this.initconfig = early.value;
    }

    /**
     * Puts the frame with its close button in place before the request, so the player can close it
     * while the matches are still loading.
     */
    private async open(): Promise<void> {
      const close = this.button('×', () => this.report(null));
      close.ariaLabel = isEnglish(this.config.lang) ? 'Close the picture' : 'Zatvori sliku';
      const head = document.createElement('header');
      head.append(this.heading, close);
      const look = Object.assign(document.createElement('style'), { textContent: style });
      this.replaceChildren(look, head, this.stream, this.games, this.bets);

      const response = await fetch(events);
      const { live } = (await response.json()) as { live: Record<string, Game[]> };
      // The matches are grouped by sport, and the groups are joined in their order.
      const all = Object.values(live).flat();
      const chosen = all.find(({ game_id: id }) => String(id) === this.config.game_id);
      // The configured match comes first wherever it was in the list. If it is the 20th of 30,
      // there are 13 buttons: that match and 12 others. Without it there are 12.
      const others = all.filter((game) => game !== chosen).slice(0, 12);
      const shown = chosen ? [chosen, ...others] : others;
      this.games.replaceChildren(
        ...shown.map((game) => this.button(`${game.home} – ${game.away}`, () => this.choose(game))),
      );
      // Opens the first match without a click, which also reports it to the client. With no live
      // matches, nothing is reported.
      if (shown[0]) this.choose(shown[0]);
    }

    /**
     * Builds the questions anew, so answers chosen for the previous match are gone, even if the
     * same match is chosen again.
     */
    private choose(game: Game): void {
      this.heading.textContent = `${game.home} – ${game.away}`;
      this.bets.replaceChildren(...questions.map((question) => this.field(question)));
      this.report(game);
    }

    /** Returns a question with its two answers, of which one can be chosen. */
    private field([local, english, yesOdds, noOdds]: (typeof questions)[number]): HTMLElement {
      const [question, yes, no] = isEnglish(this.config.lang) ? [english, 'Yes', 'No'] : [local, 'Da', 'Ne'];
      // Works like a radio group: pressing one answer releases the other, and pressing it again
      // keeps it. `buttons` is declared below, but is first read on a click, when it has its
      // value.
      const choose = (chosen: HTMLButtonElement) => {
        for (const button of buttons) button.ariaPressed = String(button === chosen);
      };
      const buttons = [
        this.button(`${yes} ${yesOdds.toFixed(2)}`, choose),
        this.button(`${no} ${noOdds.toFixed(2)}`, choose),
      ];
      const field = document.createElement('fieldset');
      const legend = Object.assign(document.createElement('legend'), { textContent: question });
      field.append(legend, ...buttons);
      return field;
    }

    /** Reports which match is shown, or that its video was closed. */
    private report(game: Game | null): void {
      // Match 5012 gives `{ gameId: '5012', streamClosed: false }`, and null gives `{ gameId:
      // null, streamClosed: true }`.
      const detail = { gameId: game && String(game.game_id), streamClosed: !game };
      this.dispatchEvent(new CustomEvent('currentEventEmitter', { detail }));
    }

    /**
     * Passes the button to its own handler, so that `field` can tell which answer was pressed. The
     * type keeps it from submitting a surrounding form.
     */
    private button(text: string, act: (self: HTMLButtonElement) => void): HTMLButtonElement {
      const button = Object.assign(document.createElement('button'), { type: 'button', textContent: text });
      button.addEventListener('click', () => act(button));
      return button;
    }
  }
  // Elements already in the page are upgraded at this moment, which runs `connectedCallback` for
  // them.
  customElements.define('app-kero', Widget);
}
