import type { Platform } from '../platform.ts';
import { Jackpots } from './jackpots.ts';

const GROWTH_PACE = 2_000;

export function registerJackpots({ edition, push, tickets, vudo }: Platform): void {
  const jackpots = new Jackpots(edition);
  vudo.get('/jackpot/getJackpotIds.json', () => jackpots.configs());
  vudo.get('/jackpot/getJackpotConfigInfo.json', ({ query }) =>
    jackpots.descriptions(query.getAll('configIds')),
  );
  vudo.get('/jackpot/getJackpotData.json', () => jackpots.state());
  vudo.get('/jackpot/getJackpotWinners.json', ({ query }) => {
    const won = tickets.all().filter(({ state }) => state === 'won');
    return jackpots.winners(won.slice(-3), Number(query.get('days') ?? 7));
  });

  setInterval(() => {
    const jackpot = jackpots.grow();
    push.publish('VUDO_JACKPOT', String(jackpot.jackpotConfigId), 'JACKPOT', { data: jackpot });
  }, GROWTH_PACE).unref();
}
