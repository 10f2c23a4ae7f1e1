import { Service, inject } from '@angular/core';
import { type Observable, ReplaySubject } from 'rxjs';
import { IframeListenerService } from '../../core/hubs/iframe-listener-service';

/** Hears what the framed casino lobby says of itself. */
@Service()
export class EasitMessageHandlerService {
  private readonly frameSize = new ReplaySubject<number>(1);

  constructor() {
    inject(IframeListenerService)
      .getIFrameObservable()
      .subscribe(({ message }) => {
        const { type, height } = (message ?? {}) as { type?: unknown; height?: unknown };
        if (type === 'l2p.contentChange' && Number(height) > 0) this.frameSize.next(Number(height));
      });
  }

  /** The last height of the lobby's content, in pixels. */
  getFrameSizeChange(): Observable<number> {
    return this.frameSize.asObservable();
  }
}
