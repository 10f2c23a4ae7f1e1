/*
 * Registers the routes through which games are opened and played, all backed by one `GameServer`.
 * Opening a game reads the query into a launch, opens a game session and returns a page that knows
 * the session's address for rounds; each round is then posted there. The other routes serve
 * symbols, scripts and tokens, or set results for tests.
 */
import { readFileSync } from 'node:fs';
import { scriptReply } from '../../http/browser-script.ts';
import { escapeHtml, htmlPage, htmlReply } from '../../http/html-page.ts';
import { type Exchange, type Router, reply } from '../../http/router.ts';
import { EXTERNAL_PATH } from '../../third-party/third-party-settings.ts';
import type { Platform } from '../../platform.ts';
import { GAMES } from '../games.ts';
import { readLaunch } from './launch-values.ts';
import { GameServer } from './game-server.ts';
import { playPage } from './play-page.ts';
import { registerPlatformLaunches } from './platform-launches.ts';
import { TOKEN_ONLY, PROVIDER_VALUES } from './provider-pages.ts';
import { GAME_PATHS, QUERY_VALUES } from './query-launches.ts';
import { registerTokens } from './token-routes.ts';
import { registerVivoTables } from './vivo-tables.ts';
import { widgetScript } from './widget-script.ts';
import { type Reels, SYMBOLS, spinReels } from './slot-machine.ts';

/** Stands in for the providers of all games. */
export function registerPlay(root: Router, platform: Platform): void {
  const { edition, sessions, steering } = platform;
  // Has to be the single instance for all routes below: tokens, nonces and game sessions exist
  // only in its memory.
  const gameServer = new GameServer(platform, edition.lowestStake);
  const games = root.withPrefix(`${EXTERNAL_PATH}/games`);
  const language = edition.defaultLanguage;

  for (const symbol of SYMBOLS) {
    // Read once at the start, so a missing drawing fails here and not during a game.
    const drawing = readFileSync(new URL(`./symbols/${symbol}.svg`, import.meta.url));
    games.get(`/symbols/${symbol}.svg`, () =>
      reply(200, drawing, { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'max-age=86400' }),
    );
  }
  // The body is the stake, and `number` identifies the round when a request is repeated. A
  // sandboxed page has an opaque origin, so even its requests to this server need the CORS header.
  games.post('/rounds/:gameSessionId/:number', ({ params, body }) => {
    // A body that isn't a number becomes `NaN`, which is not among the stakes, so it leads to 409
    // like any refused round.
    const round = gameServer.play(params['gameSessionId']!, Number(body), Number(params['number']));
    return reply(round ? 200 : 409, round, { 'Access-Control-Allow-Origin': '*' });
  });
  games.get('/first-messages.json', () => reply(200, [], { 'Access-Control-Allow-Origin': '*' }));
  const play = (provider: string, { query, header, response }: Exchange) => {
    // Providers have sites of their own. If a game is opened on the client's site instead, the sandbox keeps it
    // from accessing the client.
    if (header('sec-fetch-site') !== 'cross-site')
      response.setHeader('Content-Security-Policy', 'sandbox allow-scripts');
    // A list of alternatives, each a complete set of values that the provider's address may have.
    const expectedValues = PROVIDER_VALUES[provider] ?? QUERY_VALUES[provider] ?? [TOKEN_ONLY];
    // Reading can use up a token or nonce. An alternative with other keys fails before any value
    // is read, and so uses up nothing.
    const launches = expectedValues.map((values) =>
      readLaunch(query, values, { provider, sessions, gameServer }),
    );
    const launch = launches.find((one) => typeof one !== 'string');
    if (!launch) {
      // Shows one message per alternative, escaped because the messages can quote values from the
      // address.
      const errors = launches.map((error) => `<p>${escapeHtml(String(error))}</p>`);
      return htmlPage(language, 'This game does not start', errors.join(''), 400);
    }
    const { game, account, exit } = launch;
    // Comes before the page, which needs the id for its credit and its address for rounds.
    const gameSessionId = gameServer.openGameSession(launch);
    // The reels are only decoration until the first round, so they don't take a result from the
    // queue.
    const page = playPage({
      game,
      exit,
      language,
      isDemo: !account,
      reels: spinReels(),
      credit: gameServer.credit(gameSessionId),
      stakes: gameServer.stakes,
      rounds: `${EXTERNAL_PATH}/games/rounds/${gameSessionId}`,
    });
    return htmlReply(page);
  };
  games.get('/:provider', (exchange) => play(exchange.params['provider']!, exchange));
  for (const path of GAME_PATHS) {
    games.get(path, (exchange) => {
      // `game` goes first because the order of the values is checked.
      const query = new URLSearchParams([['game', exchange.params['game']!], ...exchange.query]);
      // The provider is the first segment of the path: index 1, as index 0 is the empty text
      // before the slash.
      return play(path.split('/')[1]!, { ...exchange, query });
    });
  }
  registerPlatformLaunches(platform, gameServer);
  registerTokens(platform, gameServer);
  // Fails at the start if `GAMES` has no game of this provider.
  const { gameId } = GAMES.find((game) => game.provider === 'LIW')!;
  root.get(`${EXTERNAL_PATH}/casino/widgets.js`, () => scriptReply(widgetScript, gameId));
  registerVivoTables(platform);
  /** Sets the reels of the next round, for any game. */
  steering.post('/games/deal', ({ json }) => {
    // The queue is shared by all game sessions and served in order. A refused round takes nothing
    // from it.
    gameServer.queueReels(json<Reels>());
    return {};
  });
}
