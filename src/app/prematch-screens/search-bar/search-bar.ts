/*
 * Passes each input in the field to the search service and each loss of focus to the search bar
 * service, and holds no search state itself. The field takes the focus by itself, but only after
 * the first render and a further delay. Closing leads to the home page.
 */
import { Component, type ElementRef, afterNextRender, inject, input, viewChild } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { ScanButton } from '../../chrome/scan-button/scan-button';
import { SearchService } from '../../offer-data/search/search-service';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { SearchBarService } from './search-bar-service';

/** Duration of the page transition in milliseconds. Opening the keyboard during it would make the page shake. */
const FOCUS_DELAY = 500;

/** Search bar for phones: the search field, a button that scans a printed offer, and a close button. */
@Component({
  selector: 'qz-search-bar',
  imports: [ScanButton, TranslatePipe],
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
      (blur)="searchBar.blurKeyboard()"
    />
    <qz-scan-button [class.tv-blink]="shouldFocusKero()" />
    <button
      type="button"
      class="qz-icon-button icon-close"
      [attr.aria-label]="'global.close' | translate"
      (click)="close()"
    ></button>
  `,
  styleUrl: './search-bar.css',
  host: { role: 'search' },
})
export class SearchBar {
  /**
   * Only switches the blinking style of the scan button. The keyboard focus goes to the text field
   * in either case.
   */
  readonly shouldFocusKero = input(false);

  protected readonly search = inject(SearchService);
  protected readonly searchBar = inject(SearchBarService);
  private readonly field = viewChild.required<ElementRef<HTMLInputElement>>('field');
  private readonly nav = inject(NavController);

  constructor() {
    // The field can be read only once the view exists, hence the wait for the render. The timer
    // then starts from that render, not from the creation of the component.
    afterNextRender(() => setTimeout(() => this.field().nativeElement.focus(), FOCUS_DELAY));
  }

  protected close(): void {
    // Names its target instead of using the history, so it leads home even if the user came from
    // another page.
    void this.nav.navigateBack(`/${AppNavigationRoutes.HOME}`);
  }
}
