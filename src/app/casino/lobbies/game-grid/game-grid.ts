import { Component, ElementRef, computed, effect, inject, input, signal } from '@angular/core';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import { LazyListSection } from '../../../shared-ui/lazy-list-section/lazy-list-section';
import type { LobbyCasinoGame } from '../lobby';
import { GameRows } from './game-rows';

/** Games per section. Divisible by every number of columns, so that a section has only full rows. */
const SECTION_SIZE = 12;
const COLUMNS = [3, 4, 6];
/** Minimum width of a picture in px, except on very narrow screens. */
const MIN_PICTURE_WIDTH = 124;
const GAP = 8;
/** On a desktop, the name is below the picture. */
const NAME_HEIGHT = 30;

/** Grid for any number of games. Only the tiles near the viewport are rendered. */
@Component({
  selector: 'qz-game-grid',
  imports: [GameRows, LazyListSection],
  template: `
    @for (section of sections(); track $index) {
      <qz-lazy-list-section [height]="heightOf(section.length)">
        <ng-template>
          <qz-game-rows [games]="section" [lobbyImplementation]="lobbyImplementation()" />
        </ng-template>
      </qz-lazy-list-section>
    }
  `,
  styles: `
    :host {
      display: block;
      margin: var(--qz-space-2);
      overflow: clip;
    }
  `,
  host: { '[style.--columns]': 'columns()', '[style.--row.px]': 'rowHeight()' },
})
export class GameGrid {
  readonly games = input.required<readonly LobbyCasinoGame[]>();
  readonly lobbyImplementation = input<string | null>();

  private readonly viewType = inject(ViewTypeService).viewType;
  private readonly width = signal(0);
  protected readonly columns = computed(
    () => COLUMNS.findLast((count) => this.width() >= count * (MIN_PICTURE_WIDTH + GAP)) ?? COLUMNS[0]!,
  );
  protected readonly rowHeight = computed(() => {
    const width = (this.width() + GAP) / this.columns() - GAP;
    return (width * 4) / 3 + (this.viewType() === 'DESKTOP' ? NAME_HEIGHT : 0);
  });
  protected readonly sections = computed(() => {
    const games = this.width() ? this.games() : [];
    return Array.from({ length: Math.ceil(games.length / SECTION_SIZE) }, (_, i) =>
      games.slice(i * SECTION_SIZE, (i + 1) * SECTION_SIZE),
    );
  });

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    effect((onCleanup) => {
      const sizes = new ResizeObserver(([change]) => {
        // A hidden page has no width.
        if (change!.contentRect.width) this.width.set(change!.contentRect.width);
      });
      sizes.observe(host);
      onCleanup(() => sizes.disconnect());
    });
  }

  protected heightOf(count: number): number {
    return Math.ceil(count / this.columns()) * (this.rowHeight() + GAP);
  }
}
