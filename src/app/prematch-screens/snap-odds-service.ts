import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, ReplaySubject, firstValueFrom, fromEvent, takeUntil } from 'rxjs';
import { CameraService } from '../core/device/camera-service';
import { VudoApi } from '../core/requests/vudo-api';
import { addElement, addScript, pageGlobals } from '../third-party/page-elements';
import { responseOf } from '../core/session/response-of';
import { ParameterUtils } from '../core/settings/parameter-utils';

/** Delay in milliseconds, because other files are more urgent on startup. */
const LOAD_DELAY = 500;

/** The provider whose data identify the scanned match, and the match's id there after the last ":". */
export interface ScannedEvent {
  readonly sportDataProviderCode?: string;
  readonly sportDataProviderMatchId?: string;
}

export interface ScanResultHandler {
  handleSuccessfulResult(result: { readonly sportEvent: ScannedEvent }): unknown;
  handleOnClose(): void;
}

/** Builder of the external scanner. All methods except the last return the builder. */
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

/** Loads the external scanner, which recognises a match with the camera, and passes on its results. */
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

  /** Emits when the scanner has loaded, also to later subscribers. */
  isReadyAsObservable(): Observable<true> {
    return this.ready.asObservable();
  }

  initialize(strategy: ScanResultHandler): void {
    this.snapOddsStrategy = strategy;
    setTimeout(() => this.load(), LOAD_DELAY);
  }

  /** Shows nothing if the user leaves before the scanner has loaded or the camera is allowed. */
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
    return responseOf(this.api.get('/snapOdds/requestToken.json'));
  }

  private load(): void {
    const addresses = this.addresses();
    if (!addresses) return;
    addScript(addresses.script, { position: 'body end', onLoad: () => this.ready.next(true) });
    addElement('head end', 'link', { rel: 'stylesheet', href: addresses.styles });
  }

  private addresses(): { readonly script: string; readonly styles: string } | null {
    const script = this.parameters.getIcParameterValue('snap_odds.scriptUrl');
    const styles = this.parameters.getIcParameterValue('snap_odds.stylesheetUrl');
    return script && styles ? { script, styles } : null;
  }
}
