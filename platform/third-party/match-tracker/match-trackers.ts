/** State of a match in the format of the trackers. */
export interface TrackedMatch {
  /**
   * The drawing puts the first side left of the score and the second side right of it, so the
   * order here must match that of the score and of the numbers in the statistics.
   */
  readonly sides: readonly [home: string, away: string];
  readonly score: readonly [home: number, away: number];
  /** Minute of the match, or an empty string if the sport has none. */
  readonly clock: string;
  /** Current position of the play, from one goal (0) to the other (1). */
  readonly attack: number;
  /**
   * Empty for a sport without statistics; the statistics view then shows an empty list.
   */
  readonly statistics: readonly (readonly [name: string, home: number, away: number])[];
}

/**
 * Runs in the page: draws trackers into its elements, and updates them until they are removed. Has the API of
 * the provider's newer script, `SIR`, or of the older one, `SRLive`. Sent to the browser as source text, so it
 * must not use anything outside of this function.
 */
export function matchTrackers(name: 'SIR' | 'SRLive'): void {
  type Config = { readonly matchId: number | string; readonly container?: string };
  type Command = readonly [name: string, container: string, kind?: string, config?: Config];

  // The browser sets currentScript only while the script itself runs, so the address is read here
  // and not in a later callback. A script at /a/plus.js gives /a/matches/, and the final slash
  // keeps that folder when a tracker resolves its own file name against it.
  const matches = new URL('matches/', (document.currentScript as HTMLScriptElement).src);
  const pause = 3000;
  const style = `
    .tracked { display: grid; gap: 8px; padding: 12px; background: #0d2b20; color: #f2f7f4;
      font: 14px/1.3 system-ui, sans-serif }
    .tracked header { display: grid; grid-template-columns: 1fr auto 1fr; gap: 12px; align-items: center }
    .tracked header :last-child { text-align: right }
    .tracked b { font-size: 20px }
    .tracked .pitch { position: relative; height: 120px; border: 2px solid #d9e8e0; border-radius: 4px;
      background: repeating-linear-gradient(90deg, #1d6b44 0 10%, #1a6140 10% 20%) }
    .tracked .pitch::before { content: ''; position: absolute; inset: 0 50% 0 auto; border-left: 2px solid #d9e8e0 }
    .tracked .pitch i { position: absolute; top: 0; bottom: 0; width: 18%; margin-left: -9%; transition: left 1s;
      background: radial-gradient(circle, #fff 5px, #ffffff55 6px, transparent 60%) }
    .tracked li { display: grid; grid-template-columns: 3ch 1fr 3ch; text-align: center }
    .tracked ul { margin: 0; padding: 0 }`;

  // Keeps one container up to date. Creating a tracker starts its polling at once, and each poll
  // plans the next one only after its own response, so the requests of one tracker never overlap.
  class Tracker {
    private timer = 0;
    /**
     * Clearing the timer can't end a request that is already under way, so poll() also checks this
     * flag once its response is there.
     */
    private isStopped = false;
    private readonly container: Element;
    private readonly isStatistics: boolean;
    private readonly address: URL;

    constructor(container: Element, kind: string, matchId: number | string) {
      this.container = container;
      // The kind "match.stats" gives the table, while "match.lmtPlus" gives the pitch.
      this.isStatistics = kind.includes('stat');
      this.address = new URL(`${matchId}.json?lang=${document.documentElement.lang}`, matches);
      void this.poll();
    }

    stop(): void {
      clearTimeout(this.timer);
      this.isStopped = true;
      this.container.replaceChildren();
    }

    /**
     * A failed request or an error status counts as no data: the last drawing stays, and the next
     * attempt follows after the pause.
     */
    private async poll(): Promise<void> {
      const response = await fetch(this.address).catch(() => null);
      const match: TrackedMatch | null = response?.ok ? await response.json() : null;
      // Without this check, a late response would draw into the container that stop() has emptied,
      // and set a timer that nothing clears.
      if (this.isStopped) return;
      if (match) this.draw(match);
      this.timer = window.setTimeout(() => void this.poll(), pause);
    }

    private draw({ sides, score, clock, attack, statistics }: TrackedMatch): void {
      // The first response builds the elements and later ones only fill them. The ball has to stay
      // the same element, or its movement would not be animated.
      let board = this.container.querySelector('.tracked');
      if (!board) {
        board = element('div', '', element('header'), element('div'));
        board.className = 'tracked';
        board.children[1]!.className = this.isStatistics ? '' : 'pitch';
        if (!this.isStatistics) board.children[1]!.append(element('i'));
        this.container.replaceChildren(element('style', style), board);
      }
      const result = element('span', '', element('b', score.join(' : ')), ` ${clock}`);
      board.children[0]!.replaceChildren(element('span', sides[0]), result, element('span', sides[1]));
      // An attack of 0.95 gives 95%. The negative margin of half the ball's width puts its centre
      // at that point.
      const ball = board.querySelector<HTMLElement>('.pitch i');
      if (ball) ball.style.left = `${100 * attack}%`;
      // The name moves between the two numbers to fit the three columns of the style.
      const rows = statistics.map(([name, home, away]) =>
        element('li', '', ...[home, name, away].map((text) => element('span', String(text)))),
      );
      if (this.isStatistics) board.children[1]!.replaceChildren(element('ul', '', ...rows));
    }
  }

  // Strings become text nodes, so markup in a team's name is shown as plain characters.
  function element(name: string, text = '', ...content: (string | Element)[]): HTMLElement {
    const made = document.createElement(name);
    made.append(text, ...content);
    return made;
  }

  // The key is the selector exactly as the page wrote it, so removal needs the same string.
  const trackers = new Map<string, Tracker>();
  const remove = (container: string) => {
    trackers.get(container)?.stop();
    trackers.delete(container);
  };
  // Adding to a selector in use replaces its tracker. The old one stops first, as it would
  // otherwise keep polling with no entry left to stop it by.
  const add = (container: string, kind: string, { matchId }: Config) => {
    const found = document.querySelector(container);
    remove(container);
    if (found) trackers.set(container, new Tracker(found, kind, matchId));
  };

  const handleCommand = (...[order, container, kind, config]: Command) => {
    if (order === 'addWidget') add(container, kind!, config!);
    if (order === 'removeWidget') remove(container);
  };
  // The older interface returns the container from addWidget, and the page passes that value to
  // getWidget and removeWidget.
  const classic = {
    event: { trigger: () => undefined },
    addWidget: ({ name: kind, config }: { readonly name: string; readonly config: Config }) => {
      add(config.container!, kind, config);
      return config.container;
    },
    getWidget: (container: string) => trackers.has(container) && { pauseFeeds: () => undefined },
    removeWidget: remove,
  };
  const page = window as unknown as Record<string, unknown>;
  // Commands queued before the script loaded hang on the placeholder, so it must be read before
  // the next line replaces it.
  const early = page[name] as { readonly q?: readonly Command[] } | undefined;
  page[name] = name === 'SIR' ? handleCommand : classic;
  early?.q?.forEach((command) => handleCommand(...command));
}
