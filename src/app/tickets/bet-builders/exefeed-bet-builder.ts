import { type BuilderContext, LiveBetBuilder } from './live-bet-builder';
import type { LiveHeader } from '../../offer-data/live/live-records';

interface PlaceBet {
  readonly action?: string;
  readonly body?: { readonly BetBuilder?: { readonly Stake?: number | string | null } };
}

/** Bet builder that asks for the stake itself, and is told whether the stake is allowed. */
export class ExefeedBetBuilder extends LiveBetBuilder {
  constructor(match: LiveHeader, frame: HTMLIFrameElement, context: BuilderContext) {
    const { parameters, isDesktop } = context;
    const key = isDesktop ? 'exeBetBuilderWithTicketURL' : 'exeBetBuilderWithTicketMobileURL';
    super(match, frame, parameters.getIcParameterValue(key), context);
    this.start();
  }

  protected addressFor(address: string, matchId: string): string {
    const { parameters, language, now, isDesktop, currency } = this.context;
    const languageCode = language();
    const limit = (name: string) => parameters.getParameterValue<number>(name) ?? '';
    const query = {
      eid: matchId,
      clientID: 'clientId',
      sesionID: 'sessionId',
      language: languageCode === 'ba' ? 'bs' : languageCode,
      tmstmp: now(),
      minPayIn: limit('BET_MINIMALNA_UPLATA'),
      maxPayIn: limit('BET_MAKSIMALNA_UPLATA'),
      currency: currency ?? '',
      device: isDesktop ? 'DESKTOP' : 'MOBILE',
    };
    const pairs = Object.entries(query).map(([key, value]) => `${key}=${encodeURIComponent(value)}`);
    return `${address}?${pairs.join('&')}`;
  }

  protected handleMessage(message: unknown): void {
    const { action, body } = (message ?? {}) as PlaceBet;
    // A repeated message of the same bet would create a second ticket.
    if (action !== 'PlaceBet' || this.context.tickets.saveTicketInProgress) return;
    const stake = Number(body?.BetBuilder?.Stake);
    const success = this.isStakeAllowed(stake);
    this.frame.contentWindow?.postMessage({ success }, this.origin!);
    if (success) void this.payIn(body, stake);
  }
}
