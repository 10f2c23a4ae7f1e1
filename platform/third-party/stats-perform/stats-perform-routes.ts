import { randomUUID } from 'node:crypto';
import { scriptReply } from '../../http/browser-script.ts';
import { type Router, reply } from '../../http/router.ts';
import { providersOf } from '../../offer/providers.ts';
import type { Platform } from '../../platform.ts';
import { streamPlayer } from './stream-player.ts';

const OUTLET = 'korvan-outlet';
const TOKEN_LIFE = 60_000;

/** What a token gives access to: one match, on one site, for a short time. */
interface Pass {
  readonly fixtureId: string;
  readonly site: string;
  readonly until: number;
}

/**
 * Stands in for the provider of streams that has its own player, and for the operator's route that issues its
 * tokens. The player loads `picture.json`, so a fault for that path simulates a late, missing or invalid stream.
 * With a fault for `player.js`, the player itself is missing.
 */
export function registerStatsPerform(external: Router, { vudo, sessions, live }: Platform): void {
  const passes = new Map<string, Pass>();
  const matchOf = (fixtureId: string) =>
    live.all().find(({ match }) => providersOf(match).statsPerformId === fixtureId)?.match;

  vudo.get('/stream/statsPerform/getAccessToken.json', (exchange) => {
    const fixtureId = exchange.query.get('fixtureId') ?? '';
    const site = exchange.query.get('referer');
    if (!site) return reply(400, { message: 'The site is missing: send it as "referer"' });
    if (!sessions.accountOf(exchange) || !matchOf(fixtureId)) {
      return { vudoResponseStatus: 'ERROR', message: 'There is no such stream for you' };
    }
    const token = randomUUID();
    passes.set(token, { fixtureId, site, until: Date.now() + TOKEN_LIFE });
    const data = {
      assetId: `asset-${fixtureId}`,
      oauthAccessToken: token,
      outletKey: OUTLET,
      highlightsSupported: Number(fixtureId.at(-1)) % 2 === 0,
    };
    return { vudoResponseStatus: 'OK', data };
  });

  const provider = external.withPrefix('/stats-perform');
  provider.get('/player.js', () => scriptReply(streamPlayer));
  provider.get('/picture.json', ({ query, header }) => {
    const fixtureId = query.get('uuid') ?? '';
    const pass = passes.get(query.get('oauthtoken') ?? '');
    const isAllowed =
      pass?.fixtureId === fixtureId && pass.until > Date.now() && header('referer')?.startsWith(pass.site);
    const isComplete =
      query.get('outletkey') === OUTLET &&
      query.get('streamuuid') === `asset-${fixtureId}` &&
      query.get('streamuser');
    const match = isAllowed && isComplete && matchOf(fixtureId);
    return match ? { title: `${match.home} – ${match.away}` } : reply(403, { message: 'No such stream' });
  });
}
