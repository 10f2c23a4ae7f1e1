import { Service, inject } from '@angular/core';
import { BehaviorSubject, type Observable } from 'rxjs';
import { MessageUtilService } from '../../core/push/message-util-service';
import { type PushFrame, isCompressed } from '../../core/push/push-frame';
import { VudoApi } from '../../core/requests/vudo-api';
import { answerOrNull } from '../../core/session/answer-of';
import type { Jackpot } from './jackpot';
import type { JackpotData } from './jackpot-tables';

/** The jackpots of sports betting; they are followed once their first values have been asked for. */
@Service()
export class JackpotHelperService {
  private readonly api = inject(VudoApi);
  private readonly messages = inject(MessageUtilService);

  private jackpotConfigIds: readonly number[] | null = null;
  private readonly jackpotMap = new BehaviorSubject<JackpotData>({});

  async getInitValues(configIds: readonly number[]): Promise<void> {
    const answer = await answerOrNull(this.getJackpotEventInitialValue(configIds));
    if (answer) this.jackpotMap.next(answer);
  }

  getJackpotEventInitialValue(configIds: readonly number[]): Observable<JackpotData> {
    this.jackpotConfigIds = configIds;
    return this.api.get('/jackpot/getJackpotConfigInitialValues.json', { configIds });
  }

  /** Their ids, which are also the routing keys of their pushed changes; null until they are asked for. */
  getJackpotConfigIdsValue(): readonly number[] | null {
    return this.jackpotConfigIds;
  }

  isJackpotUpdateForSBJP(configId: number): boolean {
    return this.jackpotConfigIds?.some((id) => Number(id) === configId) ?? false;
  }

  /** Takes the pushed amount of a running jackpot; one that has ended goes. */
  handleJackpotEvent(frame: PushFrame): void {
    const message = this.messages.decodeMessage<{ data?: Jackpot }>(frame.body, isCompressed(frame));
    const record = message?.data;
    const id = String(record?.jackpotConfigId);
    const { [id]: entry, ...others } = this.jackpotMap.value;
    if (!record || !entry) return;
    if (Number(record.status) === -1) {
      this.jackpotMap.next(others);
    } else if (entry.activeJackpot && !record.winningUserUuid && !record.winningDateTime) {
      const { amount, ccy, status } = record;
      const activeJackpot = { ...entry.activeJackpot, amount, ccy, status };
      this.jackpotMap.next({ ...others, [id]: { ...entry, activeJackpot } });
    }
  }

  getJackpotUpdateObs(): Observable<JackpotData> {
    return this.jackpotMap.asObservable();
  }
}
