import { ChangeDetectorRef, Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { Routes } from '@angular/router';
import { Page } from '../../../chrome/page/page';
import { pageGlobals } from '../../../third-party/page-elements';
import { ScriptLoaderService } from '../../../third-party/script-loader-service';
import { ExternalContentSpinner } from '../../../shared-ui/external-content-spinner/external-content-spinner';
import type { EsportsScript } from '../esports-frame';
import { OddinIframe } from '../oddin-iframe/oddin-iframe';

/** Esports betting. A partner provides all of it, from the list of matches to the ticket. */
@Component({
  selector: 'qz-oddin',
  imports: [OddinIframe, Page, ExternalContentSpinner],
  template: `
    <qz-page isForm showBack>
      @if (script(); as windowObject) {
        @if (isShown()) {
          <qz-oddin-iframe [windowObject]="windowObject" />
        }
      } @else {
        <qz-external-content-spinner message="esports.unavailable" (retry)="load()" />
      }
    </qz-page>
  `,
})
export class OddinPage {
  protected readonly isShown = signal(false);
  protected readonly script = computed(() =>
    this.isLoaded() ? (pageGlobals()['oddin'] as EsportsScript | undefined) : undefined,
  );

  private readonly scripts = inject(ScriptLoaderService);
  private readonly changes = inject(ChangeDetectorRef);
  private readonly isLoaded = toSignal(this.scripts.getOddinScriptLoadedAsObservable());

  ionViewWillEnter(): void {
    this.isShown.set(true);
  }

  /** Removes the iframe, so that nothing keeps playing in the background. Every visit builds a new one. */
  ionViewWillLeave(): void {
    this.isShown.set(false);
    this.changes.detectChanges();
  }

  protected load(): void {
    void this.scripts.loadOddinScript();
  }
}

export const OddinPageModule: Routes = [{ path: '', component: OddinPage }];
