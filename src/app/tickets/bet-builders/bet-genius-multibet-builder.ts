import type { LiveHeader } from '../../offer-data/live/live-records';
import { type BuilderContext, LiveBetBuilder } from './live-bet-builder';

/** Asks the user for the stake. Resolves to `null` if they cancel. */
export type PayinPrompt = () => Promise<number | null>;

const CULTURES: Readonly<Record<string, string>> = { sr: 'sr-RS', ba: 'sr-BA' };

/** Bet builder that leaves it to the page to ask for the stake. */
export class BetGeniusMultibetBuilder extends LiveBetBuilder {
  private prompt?: PayinPrompt;
  private isAsking = false;

  constructor(match: LiveHeader, frame: HTMLIFrameElement, context: BuilderContext) {
    const { parameters } = context;
    super(match, frame, parameters.getIcParameterValue('betGeniusMultibetWidget.url'), context);
    this.start();
  }

  setPayinPromptCallback(prompt: PayinPrompt): void {
    this.prompt = prompt;
  }

  protected addressFor(template: string, matchId: string): string {
    return template
      .replace('${fixtureId}', () => encodeURIComponent(matchId))
      .replace('${culture}', CULTURES[this.context.language()] ?? 'en-US');
  }

  protected handleMessage(message: unknown): void {
    const { command } = (message ?? {}) as { readonly command?: string };
    if (command !== 'addToBetslip' || this.isAsking || this.context.tickets.saveTicketInProgress) return;
    this.isAsking = true;
    this.play(message)
      .catch((error) => console.error(error))
      .finally(() => (this.isAsking = false));
  }

  private async play(bet: unknown): Promise<void> {
    this.putOnSlip(bet);
    let stake: number | null;
    do {
      if (!this.prompt) throw new Error('Payin Prompt not set!');
      stake = await this.prompt();
    } while (stake !== null && !this.isStakeAllowed(stake));
    if (stake === null) this.context.tickets.getTicket().betBuilder = null;
    else await this.payIn(bet, stake);
  }
}
