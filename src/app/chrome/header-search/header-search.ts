import { Component, DOCUMENT, ElementRef, inject, input, model, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { filter, fromEvent } from 'rxjs';
import { SearchService } from '../../offer-data/search/search-service';
import { Part } from '../../shared-ui/part/part';

/** The bar makes room for the field first. */
const FOCUS_DELAY = 150;

/** A field in the head of a page whose text narrows what the page lists. */
@Component({
  selector: 'qz-header-search',
  imports: [Part, TranslatePipe],
  templateUrl: './header-search.html',
  styleUrl: './header-search.css',
  host: { role: 'search' },
})
export class HeaderSearch {
  readonly visible = model(false);
  readonly disabled = input(false);

  protected readonly queryString = signal('');
  /** The camera that reads a printed offer. */
  protected readonly scanner = async () => (await import('downloads/every-visit')).ScanButton;
  private readonly search = inject(SearchService);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly field = viewChild<ElementRef<HTMLInputElement>>('field');

  constructor() {
    // All pages hear every text: the one that comes back has heard those of others.
    fromEvent(inject(DOCUMENT), 'ionViewWillEnter', { capture: true })
      .pipe(
        filter(({ target }) => (target as Node).contains(this.host)),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.publish());
    // A page may begin its list anew, which empties the field, too.
    this.search
      .getNavTopSarchAsObs()
      .pipe(
        filter((text) => !text && !!this.queryString().trim() && !this.host.closest('.ion-page-hidden')),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.queryString.set(''));
  }

  /** A text that nobody sees narrows nothing. */
  protected toggleSearchField(): void {
    this.visible.update((isVisible) => !isVisible);
    if (this.visible()) setTimeout(() => this.field()?.nativeElement.focus(), FOCUS_DELAY);
    else this.onChange('');
  }

  /** The first tap leaves an empty field to type anew, the next one closes it. */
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
