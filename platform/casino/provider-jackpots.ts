import { currencyOf } from '../accounts/amounts.ts';
import type { Edition } from '../editions/edition.ts';
import { type Router, reply } from '../http/router.ts';
import { seededRandom } from '../offer/seeded-random.ts';
import { EXTERNAL_PATH } from '../third-party/third-party-settings.ts';
import type { Platform } from '../platform.ts';

const LEVELS = ['I', 'II', 'III', 'IV'];
const GROWTH_INTERVAL = 7_000;

/** Settings that tell the client where to find the jackpots of game providers. */
export const PROVIDER_JACKPOT_SETTINGS = {
  faziJackpotUrl: `${EXTERNAL_PATH}/fazi/jackpots`,
  faziJackpotName: 'KORVAN',
  faziJackpotCcy: 'RSD',
  enableEgtJackpot: 'true',
  enableEgtDigitalJackpot: 'true',
  enableSynotProgressiveBonusJackpot: 'true',
};

interface Level {
  readonly start: number;
  amount: number;
  wins: number;
  largestWin: number;
  largestWinDate: string;
  lastWin: number;
  lastWinDate: string;
}

/** Four providers, each with a jackpot of four levels. Every provider has its own format. */
export function registerProviderJackpots(root: Router, { edition, push, vudo }: Platform): void {
  const fazi = levelsOf('fazi');
  const egt = levelsOf('egt');
  const digital = levelsOf('digital');
  const synot = levelsOf('synot');
  root.post(PROVIDER_JACKPOT_SETTINGS.faziJackpotUrl, ({ form }) => {
    const [name, currencies] = [form().get('Name'), form().get('Currencies')];
    if (name !== PROVIDER_JACKPOT_SETTINGS.faziJackpotName || !currencies) {
      return { errorOccured: true, Result: null };
    }
    return {
      errorOccured: false,
      Result: fazi.map(({ amount, wins }, i) => ({
        Level: i + 1,
        Currency: currencies,
        Value: amount / 100,
        Wins: wins,
      })),
    };
  });

  /** These requests have to declare JSON as their content type. */
  const read = (path: string, answer: () => unknown) =>
    vudo.get(path, ({ header }) =>
      header('content-type')?.startsWith('application/json')
        ? answer()
        : reply(415, { message: 'JSON only' }),
    );
  const egtState = () => ({ currency: providerCurrency(edition), ...inLevels(egt) });
  const digitalState = () => ({
    ...Object.fromEntries(digital.map(({ amount }, i) => [`level${LEVELS[i]}Value`, amount])),
    lastWinner: 'null',
  });
  const synotState = () => ({
    ...Object.fromEntries(synot.map(({ amount }, i) => [`bonus${i + 1}`, amount / 100])),
    lastWinner: 'null',
  });
  read('/getEgtJackpots.json', () => ({ data: { body: JSON.stringify(egtState()) } }));
  read('/getEgtDigitalJackpots.json', digitalState);
  read('/getSynotProgressiveBonusJackpots.json', synotState);

  const publish = (routingKey: string, command: string, data: object) => {
    const transport = { COMMAND: command, ZIP: 'F', rmqExchange: 'VUDO_JACKPOT', rmqRoutingKey: routingKey };
    push.publish('VUDO_JACKPOT', routingKey, command, { data: { ...data, ...transport } }, { zip: false });
  };
  setInterval(() => {
    for (const levels of [fazi, egt, digital, synot]) levels.forEach(grow);
    publish('EGT', 'EGT_JACKPOT', egtState());
    publish(`EGT_DIG_${providerCurrency(edition)}`, 'EGT_DIGITAL_JACKPOT', digitalState());
    publish('SYNOT', 'SYNOT_PROGRESSIVE_BONUS_JACKPOT', synotState());
  }, GROWTH_INTERVAL).unref();
}

function levelsOf(provider: string): Level[] {
  const dice = seededRandom('provider-jackpot', provider);
  const day = (daysAgo: number) => new Date(Date.now() - daysAgo * 86_400_000).toISOString();
  return LEVELS.map((_, i) => {
    const start = 50_000 * 12 ** i;
    const randomAmount = (maxGrowth: number) => Math.round(start * (1 + maxGrowth * dice()));
    return {
      start,
      amount: randomAmount(1),
      wins: Math.round(400 / 5 ** i),
      largestWin: randomAmount(4),
      largestWinDate: day(40),
      lastWin: randomAmount(2),
      lastWinDate: day(i + 1),
    };
  });
}

/** Grows a level by 1% of its initial value. At three times that value it is won and starts again. */
function grow(level: Level): void {
  level.amount += Math.round(level.start / 100);
  if (level.amount < 3 * level.start) return;
  const now = new Date().toISOString();
  Object.assign(level, { lastWin: level.amount, lastWinDate: now, wins: level.wins + 1 });
  if (level.amount > level.largestWin) {
    Object.assign(level, { largestWin: level.amount, largestWinDate: now });
  }
  level.amount = level.start;
}

/** Adds the level to each name: "largestWinLevelII". */
function inLevels(levels: readonly Level[]): Record<string, unknown> {
  return Object.fromEntries(
    levels.flatMap(({ amount, start: _, ...values }, i) =>
      Object.entries({ current: amount, ...values }).map(([name, value]) => [
        `${name}Level${LEVELS[i]}`,
        value,
      ]),
    ),
  );
}

/** Providers use ISO codes for currencies. */
function providerCurrency(edition: Edition): string {
  return { EUR: 'EUR', KM: 'BAM' }[currencyOf(edition)] ?? 'RSD';
}
