import type { LiveOffer } from '../live/live-offer.ts';
import type { Fixture } from '../offer/fixture.ts';
import type { Offer } from '../offer/offer.ts';
import type { TicketTip } from './ticket.ts';

export type Outcome = Pick<TicketTip, 'market' | 'tipIndex' | 'specialValue'>;

/** Current odds, used for placing bets and for cash-outs. */
export class CurrentOdds {
  private readonly offer: Offer;
  private readonly live: LiveOffer;

  constructor(offer: Offer, live: LiveOffer) {
    this.offer = offer;
    this.live = live;
  }

  isOpen(match: Fixture, isLive: boolean): boolean {
    if (!isLive) return match.kickOff > this.offer.now();
    const state = this.live.byCode(match.code)?.state;
    return !!state?.ba && state.ls === 'RUNNING';
  }

  /** Returns `null` while the outcome is closed. */
  of(match: Fixture, outcome: Outcome, isLive: boolean): number | null {
    if (!this.isOpen(match, isLive)) return null;
    return isLive ? this.liveOdd(match, outcome) : this.odd(match, outcome);
  }

  private odd(match: Fixture, { market, tipIndex, specialValue }: Outcome): number | null {
    const line = this.offer
      .oddsOf(match)
      .find((other) => other.market === market && other.specialValue === specialValue);
    return line?.odds[tipIndex] ?? null;
  }

  private liveOdd({ code }: Fixture, outcome: Outcome): number | null {
    const bet = this.live.byCode(code)?.betOn(outcome);
    if (!bet || bet.d) return null;
    const tip = outcome.market.tips[outcome.tipIndex]!;
    return bet.om[tip.code]?.ov || null;
  }
}
