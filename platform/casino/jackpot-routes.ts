import { type Exchange, type Router, reply } from '../http/router.ts';
import type { Platform } from '../platform.ts';
import { registerProviderJackpots } from './provider-jackpots.ts';

const GROWTH_INTERVAL = 2_000;

export function registerJackpots(root: Router, platform: Platform): void {
  const { accounts, jackpots, steering, vudo } = platform;
  const ids = ({ query }: Exchange) => query.getAll('configIds');
  vudo.get('/jackpot/getJackpotIds.json', () => jackpots.configs());
  vudo.get('/jackpot/getJackpotConfigInfo.json', (exchange) => jackpots.descriptions(ids(exchange)));
  vudo.get('/jackpot/getJackpotData.json', () => jackpots.state());
  vudo.get('/jackpot/getJackpotWinners.json', ({ query }) =>
    jackpots.winners(Number(query.get('days') ?? 7)),
  );
  vudo.get('/jackpot/getJackpotConfigsByGroups.json', () => jackpots.groups());
  vudo.get('/jackpot/getJackpotConfigInitialValues.json', (exchange) => jackpots.valuesOf(ids(exchange)));
  registerProviderJackpots(root, platform);

  steering.post('/jackpots/:id', ({ params, json }) => {
    jackpots.set(Number(params['id']), json());
    return {};
  });
  steering.post('/jackpots/:id/win', ({ params, json }) => {
    const { username, pause } = json<{ readonly username?: string; readonly pause?: number }>();
    const winner = username ? accounts.byUsername(username) : undefined;
    if (username && !winner) return reply(404, { message: 'There is no such account' });
    return jackpots.win(Number(params['id']), winner, pause);
  });
  steering.post('/jackpots/:id/end', ({ params }) => jackpots.end(Number(params['id'])));

  setInterval(() => jackpots.grow(), GROWTH_INTERVAL).unref();
}
