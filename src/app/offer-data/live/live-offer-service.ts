import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { EventStreams, type OneTimeStream } from '../feeds/event-streams';
import { phaseLabel, remainingTime } from './live-phase';

/** Opens the streams of the live event server, and formats the clock of a match. */
@Service()
export class LiveOfferService {
  readonly getMinuteOrKickOffTime = phaseLabel;
  readonly calculateRemainingTime = remainingTime;

  private readonly streams = inject(EventStreams);
  private readonly translate = inject(TranslateService);
  private readonly address = inject(ParameterUtils).getIcParameterValue('vudo2liveAppUrl') ?? '';

  getLiveInitEvent(): OneTimeStream {
    return this.streams.openOnce(`${this.address}/live/events/${this.translate.getCurrentLang()}`);
  }

  subscribeOnEvent(initId: string): EventSource {
    const language = this.translate.getCurrentLang();
    const id = encodeURIComponent(initId);
    return this.streams.open(`${this.address}/live/subscribe/${language}?lastInitId=${id}`);
  }
}
