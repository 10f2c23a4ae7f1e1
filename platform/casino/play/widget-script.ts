interface Widget {
  readonly container: string;
  readonly lang: string;
  readonly options: { readonly defaultCurrency: string };
  readonly UserToken: string;
  onLoad?(): void;
}

/** Shows a game in the client's page. Its source is copied there, so it can't use anything outside of itself. */
export function widgetScript(game: string): void {
  const MagicGames = {
    addWidget({ container, lang, options, UserToken: token, onLoad }: Widget): void {
      const values = new URLSearchParams({ game, lang, currency: options.defaultCurrency, token });
      const frame = document.createElement('iframe');
      frame.src = `/external/games/LIW?${values}`;
      frame.title = 'LIW';
      frame.style.cssText = 'display:block;width:100%;height:100%;border:0';
      frame.onload = () => onLoad?.();
      document.getElementById(container)!.replaceChildren(frame);
    },
    cleanLayOut({ container }: Pick<Widget, 'container'>): void {
      document.getElementById(container)?.replaceChildren();
    },
  };
  Object.assign(globalThis, { MagicGames });
}
