import { Service, inject } from '@angular/core';
import { TranslateLoader, TranslateService } from '@ngx-translate/core';
import { BehaviorSubject, type Observable, ReplaySubject } from 'rxjs';
import { responseOf } from '../session/response-of';
import { ParameterUtils } from '../settings/parameter-utils';

const CLOSED_KEY = 'info-message-closed';

interface ClosedFlag {
  readonly value: boolean;
  /** A time in milliseconds since the epoch, not a duration. */
  readonly ttl: number | string;
}

/** The operator's news line above the offer. Reloads all texts to get a new one. */
@Service()
export class SiteInfoMessage {
  /** In milliseconds: the delay of a reload, and how long a closed message stays hidden. */
  timeoutDuration = 300000;

  private readonly translate = inject(TranslateService);
  private readonly loader = inject(TranslateLoader);
  private readonly parameters = inject(ParameterUtils);
  private readonly message = new ReplaySubject<string>(1);
  private readonly showInfoMessage = new BehaviorSubject(true);

  init(): void {
    this.message.next(this.translate.instant('siteInfoMessage'));
  }

  /** The delay spreads the requests of all clients. The current language is read after the delay. */
  handleReloadTranslations(delay?: number): void {
    this.timeoutDuration = delay ?? this.timeoutDuration;
    setTimeout(() => void this.reloadTranslations(), this.timeoutDuration);
  }

  siteInfoMessageChanged(): Observable<string> {
    return this.message.asObservable();
  }

  showInfoMessageChanged(): Observable<boolean> {
    return this.showInfoMessage.asObservable();
  }

  getShowInfoMessage(): boolean {
    return this.showInfoMessage.value;
  }

  setShowInfoMessage(flag: boolean): void {
    this.showInfoMessage.next(flag);
  }

  checkInfoMessage(): void {
    const closed = readClosedFlag();
    const isClosed = !!closed && Number(closed.ttl) >= Date.now();
    if (!isClosed) localStorage.removeItem(CLOSED_KEY);
    this.setShowInfoMessage(!isClosed);
  }

  closeMessage(value: boolean): void {
    const ttl = this.parameters.getIcParameterValue('infoMessageTtl') || Date.now() + this.timeoutDuration;
    localStorage.setItem(CLOSED_KEY, JSON.stringify({ value, ttl } satisfies ClosedFlag));
    this.setShowInfoMessage(false);
  }

  /**
   * The reload of `TranslateService` drops the texts first. This one keeps them until the new ones have loaded.
   */
  private async reloadTranslations(): Promise<void> {
    const language = this.translate.getCurrentLang();
    if (!language) return;
    try {
      this.translate.setTranslation(language, await responseOf(this.loader.getTranslation(language)));
      this.init();
    } catch (error) {
      console.warn('Could not reload the texts:', error);
    }
  }
}

function readClosedFlag(): ClosedFlag | null {
  try {
    return JSON.parse(localStorage.getItem(CLOSED_KEY) ?? 'null');
  } catch {
    return null;
  }
}
