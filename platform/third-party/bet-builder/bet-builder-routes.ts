import { scriptElement } from '../../http/browser-script.ts';
import { htmlReply } from '../../http/html-page.ts';
import type { Exchange, Router } from '../../http/router.ts';
import type { LiveMatch } from '../../live/live-match.ts';
import { fillCaption } from '../../offer/markets/caption.ts';
import { betCodeOf } from '../../offer/markets/catalogue.ts';
import { NO_LINE } from '../../offer/markets/market.ts';
import { SPORT_MARKETS } from '../../offer/markets/sport-markets.ts';
import { providersOf } from '../../offer/providers.ts';
import type { Platform } from '../../platform.ts';
import { translate } from '../../texts/localized-text.ts';
import { type BuilderMarket, builderPage } from './builder-page.ts';

const MOST_MARKETS = 7;
const STYLE = `
  body { margin: 0; padding: 8px; background: #10231c; color: #f2f7f4; font: 14px/1.4 system-ui, sans-serif }
  fieldset { display: flex; flex-wrap: wrap; gap: 6px; margin: 0 0 8px; padding: 0; border: 0 }
  button, input { box-sizing: border-box; flex: 1; min-width: 88px; min-height: 44px; border: 0; border-radius: 6px;
    background: #1f3b30; color: inherit; font: inherit; cursor: pointer }
  button[aria-pressed=true], footer button { background: #f5b335; color: #2a1c00; font-weight: 600 }
  button:disabled { opacity: .5 }
  input { padding: 0 12px; cursor: text }
  footer { display: flex; gap: 6px }`;

/**
 * Stands in for both providers of bet builders. Their iframes pass on the response of `message.json` unchanged,
 * so a fault for that path simulates missing or invalid messages.
 */
export function registerBetBuilders(external: Router, { live }: Platform): void {
  const builder = external.withPrefix('/bet-builder');
  builder.get('/markets.json', ({ query }) => {
    const found = live
      .all()
      .find(({ match }) => providersOf(match).externalId.endsWith(`_${query.get('match')}`));
    return found ? marketsOf(found, query.get('language') ?? '') : [];
  });
  builder.get('/message.json', message);
  for (const maker of ['combiner', 'multibet']) builder.get(`/${maker}`, () => htmlReply(PAGE));
}

/** Returns the bet in the format of the provider that also asks for the stake, or of the other one. */
function message({ query }: Exchange) {
  const selections = (query.get('tips') ?? '').split(';').map((tip) => {
    const [code, specialValue] = tip.split('/');
    return { code: Number(code), specialValue };
  });
  const price = Number(query.get('price'));
  const stake = query.get('stake');
  return stake === null
    ? { command: 'addToBetslip', decimalPrice: price, selections }
    : { action: 'PlaceBet', body: { BetBuilder: { Stake: Number(stake), Price: price, selections } } };
}

/** Returns the open markets, each with its first line. */
function marketsOf({ match, bets }: LiveMatch, language: string): readonly BuilderMarket[] {
  const sides = { home: match.home, away: match.away, league: translate(match.league.fullName, language) };
  const markets = SPORT_MARKETS[match.sport]!.all.flatMap((market): BuilderMarket[] => {
    const code = betCodeOf(match.sport, market);
    const bet = [...bets.values()].find(({ bc, d }) => bc === code && !d);
    if (!bet || market.viewOf || market.picks) return [];
    const { sv: specialValue = NO_LINE, om: odds } = bet;
    const write = (template: string) => fillCaption(template, specialValue, sides);
    const tips = market.tips.flatMap(({ code: tip, caption }) => {
      const odd = odds[tip]?.ov;
      const text = typeof caption === 'string' ? caption : translate(caption, language);
      return odd ? [{ code: tip, specialValue, caption: write(text), odd }] : [];
    });
    return [{ name: write(translate(market.name, language)), tips }];
  });
  return markets.slice(0, MOST_MARKETS);
}

const PAGE = `<!doctype html>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>Bet builder</title>
<style>${STYLE}</style>
<body>
${scriptElement(builderPage)}`;
