import { randomUUID } from 'node:crypto';
import { scriptReply } from '../../http/browser-script.ts';
import { type Router, reply } from '../../http/router.ts';
import type { Platform } from '../../platform.ts';
import { oddsScanner } from './odds-scanner.ts';

const STYLE = '.odds-scanner { display: grid; place-items: center; height: 100% }';

/**
 * Stands in for the scanner that recognises a match with the camera. Its view has a button for each result: the
 * first live match, or a match that doesn't exist.
 */
export function registerOddsScanner(external: Router, { vudo, live }: Platform): void {
  const tokens = new Set<string>();
  vudo.get('/snapOdds/requestToken.json', () => {
    const token = randomUUID();
    tokens.add(token);
    return { token };
  });
  external.get('/odds-scanner/scanner.js', () => scriptReply(oddsScanner));
  external.get('/odds-scanner/scanner.css', () =>
    reply(200, STYLE, { 'Content-Type': 'text/css; charset=utf-8' }),
  );
  external.get('/odds-scanner/event/:subject', ({ header, params }) => {
    if (!tokens.has(header('authorization') ?? '')) return reply(401, { error: 'No such token' });
    const running = live.all().find(({ state }) => state.ls === 'RUNNING');
    const id = params['subject'] === 'match' ? running?.match.id : 0;
    return { sportDataProviderCode: 'korvan', sportDataProviderMatchId: `korvan:match:${id}` };
  });
}
