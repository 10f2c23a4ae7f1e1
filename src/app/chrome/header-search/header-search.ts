import { Component, DOCUMENT, ElementRef, inject, input, model, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { filter, fromEvent } from 'rxjs';
import { SearchService } from '../../offer-data/search/search-service';
import { LazyComponent } from '../../shared-ui/lazy-component/lazy-component';

/** In ms. The header makes room for the field first. */
const FOCUS_DELAY = 150;

/** Search field in the page header. Pages use its text to filter their lists. */
@Component({
  selector: 'qz-header-search',
  imports: [LazyComponent, TranslatePipe],
  templateUrl: './header-search.html',
  styleUrl: './header-search.css',
  host: { role: 'search' },
})
export class HeaderSearch {
  readonly visible = model(false);
  readonly disabled = input(false);

  protected readonly queryString = signal('');
  /** Button that opens the camera to find a match on a screen or on paper. */
  protected readonly scanner = async () => (await import('bundles/every-visit')).ScanButton;
  private readonly search = inject(SearchService);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly field = viewChild<ElementRef<HTMLInputElement>>('field');

  constructor() {
    // All pages share one search text, so a page that the user returns to must publish its own text again.
    fromEvent(inject(DOCUMENT), 'ionViewWillEnter', { capture: true })
      .pipe(
        filter(({ target }) => (target as Node).contains(this.host)),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.publish());
    // A page may reset its list, which also clears this field.
    this.search
      .getNavTopSarchAsObs()
      .pipe(
        filter((text) => !text && !!this.queryString().trim() && !this.host.closest('.ion-page-hidden')),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.queryString.set(''));
  }

  /** Hiding the field also clears its filter. */
  protected toggleSearchField(): void {
    this.visible.update((isVisible) => !isVisible);
    if (this.visible()) setTimeout(() => this.field()?.nativeElement.focus(), FOCUS_DELAY);
    else this.onChange('');
  }

  /** The first tap clears the text, the next one closes the field. */
  protected clear(): void {
    if (!this.queryString()) return this.toggleSearchField();
    this.onChange('');
    this.field()?.nativeElement.focus();
  }

  protected onChange(text: string): void {
    this.queryString.set(text);
    this.publish();
  }

  protected onBlur(): void {
    if (!this.queryString().trim()) this.queryString.set('');
  }

  private publish(): void {
    this.search.updateNavTopSearch(this.queryString().trim());
  }
}
