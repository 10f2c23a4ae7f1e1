import { Service, inject } from '@angular/core';
import { IframeListenerService } from '../../core/hubs/iframe-listener-service';
import { AuthService } from '../../core/session/auth-service';
import { AppSettings } from '../../core/settings/app-settings';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { LocaleStateService } from '../../core/texts/locale-state-service';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { betBuilderFor } from '../../offer-data/filters/bet-builders';
import { LiveTicketBuilderService } from '../../offer-data/filters/live-ticket-builder-service';
import type { LiveHeader } from '../../offer-data/live/live-records';
import { TicketService } from '../ticket-service';
import { BetGeniusMultibetBuilder } from './bet-genius-multibet-builder';
import { ExefeedBetBuilder } from './exefeed-bet-builder';
import type { BuilderContext, LiveBetBuilder } from './live-bet-builder';

const BUILDERS = { exefeed: ExefeedBetBuilder, betgenius: BetGeniusMultibetBuilder };

/** Creates the bet builder for a live match, depending on the feed that its odds come from. */
@Service()
export class LiveTicketBuilderFactory {
  private readonly auth = inject(AuthService);
  private readonly tickets = inject(TicketService);
  private readonly frames = inject(IframeListenerService);
  private readonly parameters = inject(ParameterUtils);
  private readonly settings = inject(AppSettings);
  private readonly locale = inject(LocaleStateService);
  private readonly viewType = inject(ViewTypeService);
  private readonly availability = inject(LiveTicketBuilderService);

  getLiveTicketBuilder(match: LiveHeader, frame: HTMLIFrameElement): LiveBetBuilder | null {
    const context: BuilderContext = {
      tickets: this.tickets,
      frames: this.frames,
      parameters: this.parameters,
      language: () => this.locale.getLocale() ?? '',
      now: Date.now,
      isSameUser: () => this.auth.isSameUser(),
      isDesktop: this.viewType.viewType() === 'DESKTOP',
      currency: this.settings.ccyForDisplay,
    };
    const provider = betBuilderFor(match.externalId);
    return provider ? new BUILDERS[provider](match, frame, context) : null;
  }

  isEnabled(): boolean {
    return this.availability.isEnabled();
  }
}
