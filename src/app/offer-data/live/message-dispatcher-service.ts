import { Injector, Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { BehaviorSubject, type Observable, Subject } from 'rxjs';
import { PushCommands } from '../../core/push/push-commands';
import { type PushFrame, isCompressed } from '../../core/push/push-frame';
import { withDecoder } from '../../core/push/with-decoder';
import { LiveMessageProcessorService } from './live-message-processor-service';
import type { LiveDeltaMessage, LiveInitMessage } from './live-records';

const RESULT_COMMANDS = ['OFFICIAL_RESULT', 'ES_RESULT'] as const;

export interface ResultEvent {
  readonly data: unknown;
  readonly type: (typeof RESULT_COMMANDS)[number];
}

/** Passes the messages of the live event stream to the store, and pushed results to the results pages. */
@Service()
export class MessageDispatcherService {
  private readonly store = inject(LiveMessageProcessorService);
  private readonly translate = inject(TranslateService);
  private readonly connectionError = new BehaviorSubject<string | null>(null);
  private readonly resultFrames = new Subject<PushFrame>();
  private readonly results = new Subject<ResultEvent>();

  constructor() {
    this.resultFrames.pipe(withDecoder(inject(Injector))).subscribe(([frame, messages]) => {
      const compressed = isCompressed(frame);
      // Some results are sent uncompressed without being marked as such. If decoding fails, try the other way.
      const data =
        messages.decodeMessage(frame.body, compressed) ?? messages.decodeMessage(frame.body, !compressed);
      if (data) this.results.next({ data, type: frame.headers['COMMAND'] as ResultEvent['type'] });
    });
    const commands = inject(PushCommands);
    for (const command of RESULT_COMMANDS) commands.on(command, (frame) => this.sendLiveMessage(frame));
  }

  sendInit(message: LiveInitMessage, isPart: boolean): void {
    this.store.handleInitMessage(message, isPart);
  }

  sendDelta(message: LiveDeltaMessage): void {
    this.store.handleDeltaMessage(message);
  }

  sendInitEnd(proceeded: boolean): void {
    this.store.sendInitEndMessageProceeded(proceeded);
  }

  sendReloadSportRequest(): void {
    this.store.updateSports();
  }

  sendErrorMessage(): void {
    this.connectionError.next(this.translate.instant('global.connection_lost'));
  }

  deleteErrorMessage(): void {
    this.connectionError.next(null);
  }

  /** Emits the message that live screens show while the live offer isn't updated, and `null` to remove it. */
  getWebsocketErrorSubject(): Observable<string | null> {
    return this.connectionError.asObservable();
  }

  sendLiveMessage(frame: PushFrame): void {
    this.resultFrames.next(frame);
  }

  getResultSubject(): Observable<ResultEvent> {
    return this.results.asObservable();
  }
}
