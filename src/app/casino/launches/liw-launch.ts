import { from } from 'rxjs';
import { orNull } from '../../core/requests/answered';
import { answerOf } from '../../core/session/answer-of';
import { unharmed } from '../../outside/page-elements';
import type { Launch } from './launch';
import { languageIn } from './provider-languages';

/** Functions of the provider's script. */
interface WidgetLibrary {
  addWidget(options: unknown): void;
  cleanLayOut(place: { readonly container: string }): void;
}

const CONTAINER = 'magicwin_container';

/** The provider's script draws these games into an element of the page. */
export const liwGame: Launch = async (_request, { api, application, currency, language, scripts }) => {
  const isDesktop = application === 'DESKTOP';
  const library = () => (globalThis as { MagicGames?: WidgetLibrary }).MagicGames;
  const money = { defaultCurrency: (currency === 'din' ? 'rsd' : currency).toUpperCase(), oddCulture: 0 };
  const end = isDesktop ? '.' : '!';
  let isLeft = false;
  const startLiwGame = async () => {
    await answerOf(from(scripts.loadLiwScript()));
    const answer = await answerOf(
      api.get<{ readonly string?: string }>('/casino/liw/gameToken.json').pipe(orNull),
    );
    if (isLeft) return;
    const games = library();
    if (!games) throw new Error('The script of the widget has not come');
    games.addWidget({
      container: CONTAINER,
      lang: languageIn('widget', language),
      runFrom: isDesktop ? 1 : 4,
      options: isDesktop ? { game: 'LuckySix', ...money, skin: 2 } : { ...money, skin: 1 },
      onLoad: () => console.log(`Game is loaded${end}`),
      onChangeBalance: () => console.log(`Balance is changed${end}`),
      UserToken: answer?.string ?? '',
    });
  };
  const cleanupLiwGame = () => {
    isLeft = true;
    unharmed('The script of the widget', () => library()?.cleanLayOut({ container: CONTAINER }));
  };
  return { start: startLiwGame, clear: cleanupLiwGame };
};
