import type { LiveOffer } from '../../live/live-offer.ts';
import { seededRandom } from '../../offer/seeded-random.ts';
import type { Fixture } from '../../offer/fixture.ts';
import type { Offer } from '../../offer/offer.ts';
import { providersOf } from '../../offer/providers.ts';

/** The partner's names for the sports in which it has bets. */
export const FLASH_SPORTS: Readonly<Record<string, string>> = { S: 'soccer', B: 'basketball', T: 'tennis' };

/** A match in the format of the partner's components. */
interface FlashEvent {
  readonly game_id: number;
  readonly markets: number;
  readonly home: string;
  readonly away: string;
}

type FlashEvents = Readonly<Record<string, readonly FlashEvent[]>>;

const MAX_UPCOMING = 40;
/** Numbers of open markets. Some matches are listed although they have none. */
const MARKET_COUNTS = [4, 1, 6, 0, 9];

/** Returns events for two thirds of the matches. */
function eventsOf(matches: readonly Fixture[]): FlashEvents {
  const events: Record<string, FlashEvent[]> = {};
  for (const match of matches) {
    const sport = FLASH_SPORTS[match.sport];
    if (!sport || seededRandom('flash bets', match.id)() < 1 / 3) continue;
    const { id, home, away } = match;
    const markets = MARKET_COUNTS[id % MARKET_COUNTS.length]!;
    events[sport] ??= [];
    events[sport].push({ game_id: providersOf(match).brMatchId, markets, home, away });
  }
  return events;
}

export function flashEvents(
  offer: Offer,
  live: LiveOffer,
): Readonly<Record<'pregame' | 'live', FlashEvents>> {
  return {
    pregame: eventsOf(offer.open().slice(0, MAX_UPCOMING)),
    live: eventsOf(live.all().map(({ match }) => match)),
  };
}
