import { Component, type ElementRef, afterNextRender, inject, input, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { SearchService } from '../../offer-data/search/search-service';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { SnapOddsService } from '../snap-odds-service';

/** How long the page takes to come in, during which a keyboard would shake it. */
const FOCUS_DELAY = 500;

/** The bar of the search on a phone: the field, the way out, and the camera that reads a printed offer. */
@Component({
  selector: 'qz-search-bar',
  imports: [TranslatePipe],
  template: `
    <input
      #field
      type="search"
      class="qz-input"
      enterkeyhint="search"
      autocomplete="off"
      [placeholder]="'global.search' | translate"
      [attr.aria-label]="'global.search' | translate"
      (input)="search.onSearchTermChange(field.value)"
    />
    @if (hasScanner()) {
      <button
        type="button"
        class="icon-camera"
        [class.tv-blink]="shouldFocusKero()"
        [attr.aria-label]="'snap_odds.scan' | translate"
        (click)="openScanner()"
      ></button>
    }
    <button
      type="button"
      class="icon-close"
      [attr.aria-label]="'global.close' | translate"
      (click)="close()"
    ></button>
  `,
  styleUrl: './search-bar.css',
  host: { role: 'search' },
})
export class SearchBar {
  readonly shouldFocusKero = input(false);

  protected readonly search = inject(SearchService);
  private readonly field = viewChild.required<ElementRef<HTMLInputElement>>('field');
  private readonly nav = inject(NavController);
  private readonly scanner = inject(SnapOddsService);
  private readonly isScannerReady = toSignal(this.scanner.isReadyAsObservable());

  constructor() {
    afterNextRender(() => setTimeout(() => this.field().nativeElement.focus(), FOCUS_DELAY));
  }

  protected hasScanner(): boolean {
    return this.scanner.isEnabled() && !!this.isScannerReady();
  }

  protected openScanner(): void {
    this.search.clearSearch();
    void this.nav.navigateForward(`/${AppNavigationRoutes.SNAP_ODDS}`);
  }

  protected close(): void {
    void this.nav.navigateBack(`/${AppNavigationRoutes.HOME}`);
  }
}
