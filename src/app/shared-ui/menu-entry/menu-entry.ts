import { Component, booleanAttribute, input } from '@angular/core';

/**
 * Content of a link or button in a menu: `<a qzMenuEntry icon="icon-cup" [count]="3" href="…">Top matches</a>`.
 */
@Component({
  selector: 'a[qzMenuEntry], button[qzMenuEntry]',
  template: `
    @if (picture()) {
      <img [src]="picture()" alt="" width="20" height="20" />
    } @else {
      <span [class]="'icon ' + icon()" aria-hidden="true"></span>
    }
    <span class="name"><ng-content /></span>
    @if (count() !== undefined || arrow()) {
      <span class="end">
        {{ count() }}
        @if (arrow()) {
          <span class="arrow icon-arrow-right" aria-hidden="true"></span>
        }
      </span>
    }
  `,
  styleUrl: './menu-entry.css',
  host: { '[class.selected]': 'selected()', '[attr.aria-current]': 'selected() || null' },
})
export class MenuEntry {
  readonly icon = input.required<string>();
  /** Shown instead of the icon. */
  readonly picture = input<string | null>();
  readonly count = input<number>();
  readonly arrow = input(false, { transform: booleanAttribute });
  readonly selected = input(false);
}
