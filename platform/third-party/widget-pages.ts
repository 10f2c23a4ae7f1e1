import { drawBanner } from '../images/drawings.ts';
import type { Motif } from '../images/motifs.ts';

interface Widget {
  readonly height: number;
  readonly motif: Motif;
  readonly title: string;
  readonly text: string;
  /** Message to the surrounding page when the widget is clicked. */
  readonly message?: string;
}

const WIDTH = 320;

/** Widgets of external casinos, shown in iframes beside the client's pages. */
const WIDGETS: Readonly<Record<string, Widget>> = {
  'ticket-banner': { height: 400, motif: 'cards', title: 'Kazino', text: 'Dok čekaš utakmicu' },
  slots: { height: 340, motif: 'wheel', title: 'Igra dana', text: 'Golden Seven' },
  rocketman: {
    height: 64 + 3 * 54,
    motif: 'live',
    title: 'Rocketman',
    text: '1.204.330,00',
    message: 'rocketman.click',
  },
  jackpot: { height: 140, motif: 'cup', title: 'Džekpot', text: '88.412,50' },
};

export function widgetPage(name: string): string | undefined {
  const widget = WIDGETS[name];
  if (!widget) return undefined;
  const { message } = widget;
  const script = message ? `onclick = () => parent.postMessage(${JSON.stringify(message)}, '*');` : '';
  return `<!doctype html>
<html lang="bs">
  <title>${widget.title}</title>
  <style>body { margin: 0; background: #06402d; cursor: pointer } svg { display: block; width: 100%; height: 100vh }</style>
  ${drawBanner({ width: WIDTH, ...widget })}
  <script>${script}</script>
</html>`;
}
