import { from } from 'rxjs';
import { nullIfNoContent } from '../../core/requests/response-operators';
import { responseOf } from '../../core/session/response-of';
import { callSafely } from '../../third-party/page-elements';
import type { Launch } from './launch';
import { languageIn } from './provider-languages';

/** Functions of the provider's script. */
interface WidgetLibrary {
  addWidget(options: unknown): void;
  cleanLayOut(options: { readonly container: string }): void;
}

const CONTAINER = 'magicwin_container';

/** The provider's script draws these games into an element of the page. */
export const liwGame: Launch = async (_request, { api, application, currency, language, scripts }) => {
  const isDesktop = application === 'DESKTOP';
  const library = () => (globalThis as { MagicGames?: WidgetLibrary }).MagicGames;
  const money = { defaultCurrency: (currency === 'din' ? 'rsd' : currency).toUpperCase(), oddCulture: 0 };
  let isClosed = false;
  const startLiwGame = async () => {
    await responseOf(from(scripts.loadLiwScript()));
    const response = await responseOf(
      api.get<{ readonly string?: string }>('/casino/liw/gameToken.json').pipe(nullIfNoContent),
    );
    if (isClosed) return;
    const games = library();
    if (!games) throw new Error('The script of the widget has not loaded');
    games.addWidget({
      container: CONTAINER,
      lang: languageIn('widget', language),
      runFrom: isDesktop ? 1 : 4,
      options: isDesktop ? { game: 'LuckySix', ...money, skin: 2 } : { ...money, skin: 1 },
      onLoad: () => console.log(isDesktop ? 'Game is loaded.' : 'Game is loaded!'),
      onChangeBalance: () => console.log(isDesktop ? 'Balance is changed' : 'Balance is changed!'),
      UserToken: response?.string ?? '',
    });
  };
  const cleanupLiwGame = () => {
    isClosed = true;
    callSafely('The script of the widget', () => library()?.cleanLayOut({ container: CONTAINER }));
  };
  return { start: startLiwGame, clear: cleanupLiwGame };
};
