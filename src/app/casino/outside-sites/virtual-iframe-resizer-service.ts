import { Service, inject } from '@angular/core';
import { BehaviorSubject, type Observable } from 'rxjs';
import { addScript } from '../../outside/page-elements';
import { AppSettings } from '../../core/settings/app-settings';

/** Loads the script that fits the frame of a virtual game to the game. */
@Service()
export class VirtualIframeResizerService {
  private readonly address = inject(AppSettings).properties?.['luckySixIFrameResizerUrl'] as
    string | undefined;
  private readonly ready = new BehaviorSubject(false);

  initLuckyIFrameResizer(): void {
    if (!this.address || this.ready.value) return;
    addScript(this.address, { place: 'head start', onLoad: () => this.ready.next(true) });
  }

  isReady(): Observable<boolean> {
    return this.ready.asObservable();
  }
}
