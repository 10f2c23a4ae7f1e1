import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, ReplaySubject, firstValueFrom, fromEvent, takeUntil } from 'rxjs';
import { CameraService } from '../core/device/camera-service';
import { VudoApi } from '../core/requests/vudo-api';
import { addElement, addScript, pageGlobals } from '../outside/page-elements';
import { answerOf } from '../core/session/answer-of';
import { ParameterUtils } from '../core/settings/parameter-utils';

/** The start has more urgent things to load. */
const LOAD_DELAY = 500;

/** Whose data say which match was scanned, and its id there after the last ":". */
export interface ScannedEvent {
  readonly sportDataProviderCode?: string;
  readonly sportDataProviderMatchId?: string;
}

export interface ScanResultHandler {
  handleSuccessfulResult(result: { readonly sportEvent: ScannedEvent }): unknown;
  handleOnClose(): void;
}

/** The outside scanner's builder: every call but the last gives the builder back. */
interface ScannerBuilder {
  setLanguage(language: string): ScannerBuilder;
  setAutoSnap(on: boolean): ScannerBuilder;
  setVibrate(on: boolean): ScannerBuilder;
  setAccessTokenProvider(provide: () => Promise<unknown>): ScannerBuilder;
  setSnapBackHidden(on: boolean): ScannerBuilder;
  onResults(handle: ScanResultHandler['handleSuccessfulResult']): ScannerBuilder;
  onClose(handle: ScanResultHandler['handleOnClose']): ScannerBuilder;
  appendTo(container: HTMLElement): void;
}

/** Loads the outside scanner that recognises a match by the camera, and hands on what it finds. */
@Service()
export class SnapOddsService {
  private readonly api = inject(VudoApi);
  private readonly parameters = inject(ParameterUtils);
  private readonly translate = inject(TranslateService);
  private readonly camera = inject(CameraService);
  private readonly ready = new ReplaySubject<true>(1);
  private snapOddsStrategy?: ScanResultHandler;

  isEnabled(): boolean {
    return !!this.parameters.getParameterValue('VUDO_ENABLE_SNAP_ODDS') && !!this.addresses();
  }

  /** Silent until the scanner is there; then it replays. */
  isReadyAsObservable(): Observable<true> {
    return this.ready.asObservable();
  }

  initialize(strategy: ScanResultHandler): void {
    this.snapOddsStrategy = strategy;
    setTimeout(() => this.load(), LOAD_DELAY);
  }

  /** Whoever has left by the time the scanner is there, or the camera allowed, gets no view. */
  async renderCamera(container: HTMLElement, left: AbortSignal): Promise<void> {
    await firstValueFrom(this.ready.pipe(takeUntil(fromEvent(left, 'abort'))), { defaultValue: false });
    if (left.aborted) return;
    await this.requestPermission();
    if (left.aborted) return;
    const sdk = pageGlobals()['SnapoddsSdk'] as { operatorsBuilder(): ScannerBuilder };
    const language = this.translate.getCurrentLang() ?? '';
    sdk
      .operatorsBuilder()
      .setLanguage(['ba', 'sr_ME'].includes(language) ? 'sr' : language)
      .setAutoSnap(true)
      .setVibrate(true)
      .setAccessTokenProvider(() => this.getToken())
      .setSnapBackHidden(true)
      .onResults((result) => this.snapOddsStrategy?.handleSuccessfulResult(result))
      .onClose(() => this.snapOddsStrategy?.handleOnClose())
      .appendTo(container);
  }

  async requestPermission(): Promise<void> {
    if (!(await this.camera.requestPermission())) throw new Error('Camera usage denied by user');
  }

  getToken(): Promise<unknown> {
    return answerOf(this.api.get('/snapOdds/requestToken.json'));
  }

  private load(): void {
    const addresses = this.addresses();
    if (!addresses) return;
    addScript(addresses.script, { place: 'body end', onLoad: () => this.ready.next(true) });
    addElement('head end', 'link', { rel: 'stylesheet', href: addresses.styles });
  }

  private addresses(): { readonly script: string; readonly styles: string } | null {
    const script = this.parameters.getIcParameterValue('snap_odds.scriptUrl');
    const styles = this.parameters.getIcParameterValue('snap_odds.stylesheetUrl');
    return script && styles ? { script, styles } : null;
  }
}
