/**
 * Runs in the page: a view with a button for each thing that the camera could see. Sent to the browser as source
 * text, so it must not use anything outside of this function.
 */
export function oddsScanner(): void {
  const source = (document.currentScript as HTMLScriptElement).src;
  type Settings = Record<string, (value?: unknown) => unknown>;

  const operatorsBuilder = () => {
    const settings: Settings = {};
    const builder: Record<string, unknown> = {};
    for (const name of [
      'setLanguage',
      'setAutoSnap',
      'setVibrate',
      'setSnapBackHidden',
      'setAccessTokenProvider',
      'onResults',
      'onClose',
    ]) {
      builder[name] = (value: never) => {
        settings[name] = value;
        return builder;
      };
    }
    builder['appendTo'] = (container: HTMLElement) => {
      const view = document.createElement('div');
      view.className = 'odds-scanner';
      for (const [subject, name] of [
        ['match', 'A match on television'],
        ['wall', 'A wall'],
      ]) {
        const button = document.createElement('button');
        button.textContent = name!;
        button.onclick = async () => {
          const { token } = (await settings['setAccessTokenProvider']!()) as { token: string };
          const address = new URL(`event/${subject}`, source);
          const response = await fetch(address, { headers: { Authorization: token } });
          settings['onResults']!({ sportEvent: await response.json() });
        };
        view.append(button);
      }
      container.append(view);
    };
    return builder;
  };
  Object.assign(window, { SnapoddsSdk: { operatorsBuilder } });
}
