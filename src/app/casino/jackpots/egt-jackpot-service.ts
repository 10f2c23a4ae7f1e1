import { Service, inject } from '@angular/core';
import { type Observable, ReplaySubject } from 'rxjs';
import { MessageUtilService } from '../../core/push/message-util-service';
import type { PushFrame } from '../../core/push/push-frame';

/** The provider's jackpot: fields by level, the levels numbered I to IV; amounts in cents. */
export type EgtJackpotResult = Readonly<Record<string, unknown>>;

/** The jackpot levels of the EGT games, as the platform pushes them. */
@Service()
export class EgtJackpotService {
  private readonly messages = inject(MessageUtilService);
  private readonly results = new ReplaySubject<EgtJackpotResult>(1);
  private egtJackpotResult: EgtJackpotResult | null = null;

  updateEgtJackpotData({ body }: PushFrame): void {
    const message = body ? this.messages.decodeMessage<{ data?: EgtJackpotResult }>(body, false) : null;
    if (!message?.data) return;
    this.egtJackpotResult = message.data;
    this.results.next(message.data);
  }

  getEgtJackpotResult(): EgtJackpotResult | null {
    return this.egtJackpotResult;
  }

  getEgtJackpotDataAsObs(): Observable<EgtJackpotResult> {
    return this.results.asObservable();
  }
}
