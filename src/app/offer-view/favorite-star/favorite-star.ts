import { Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

/** Star button in front of a match or a league. The parent component stores the favourite. */
@Component({
  selector: 'qz-favorite-star',
  imports: [TranslatePipe],
  template: `
    <button
      type="button"
      class="icon-star-light"
      [class.icon-star]="isFavorite()"
      [class.selected]="isFavorite()"
      [attr.aria-label]="label() ?? ('match.favorite' | translate)"
      [attr.aria-pressed]="isFavorite()"
      (click)="toggled.emit()"
    ></button>
  `,
  styles: `
    :host {
      flex: none;
      margin-inline-start: calc(-1 * var(--qz-space-2));
    }

    button {
      --icon-size: 20px;

      display: grid;
      place-items: center;
      width: 32px;
      height: var(--qz-touch);
      padding: 0;
      border: 0;
      background: none;
      color: var(--qz-text-soft);
      cursor: pointer;
    }

    .selected {
      color: var(--qz-accent);
    }
  `,
})
export class FavoriteStar {
  readonly isFavorite = input.required<boolean>();
  /** Accessible name, needed if the star does not belong to a match. */
  readonly label = input<string>();
  readonly toggled = output<void>();
}
