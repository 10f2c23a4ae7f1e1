import { DOCUMENT, Service, inject } from '@angular/core';
import { type Observable, ReplaySubject, Subject } from 'rxjs';
import { ParameterUtils } from '../settings/parameter-utils';

export interface FrameMessage {
  readonly origin: string;
  readonly message: unknown;
}

/** Receives the messages of embedded pages (`postMessage`), only from the origins that the operator allows. */
@Service()
export class IframeListenerService {
  private readonly parameters = inject(ParameterUtils);
  private readonly messages = new Subject<FrameMessage>();
  private readonly buffered = new ReplaySubject<FrameMessage>(5);

  constructor() {
    inject(DOCUMENT).defaultView!.addEventListener('message', ({ origin, data }) => {
      if (!this.isAllowed(origin)) return;
      this.messages.next({ origin, message: data });
      this.buffered.next({ origin, message: data });
    });
  }

  getIFrameObservable(): Observable<FrameMessage> {
    return this.messages.asObservable();
  }

  getBufferedIframeSubject(): Observable<FrameMessage> {
    return this.buffered.asObservable();
  }

  private isAllowed(origin: string): boolean {
    const allowed = this.parameters.getIcParameterValue('allowedMessageOrigins');
    return !!allowed && !!origin && allowed.split('@').includes(origin);
  }
}
