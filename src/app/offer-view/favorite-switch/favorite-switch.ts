import { Component, input, linkedSignal, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

/** Star button that limits a list to the user's favourites. */
@Component({
  selector: 'qz-favorite-switch',
  imports: [TranslatePipe],
  template: `
    <button
      type="button"
      class="qz-icon-button favorite-btn"
      [class]="isOn() ? 'favorite-true icon-star' : 'favorite-false icon-star-light'"
      [attr.aria-pressed]="isOn()"
      [attr.aria-label]="'offer.favorites_only' | translate"
      (click)="toggle()"
    ></button>
  `,
  styles: `
    .favorite-false {
      color: var(--qz-text-soft);
    }

    .favorite-true {
      color: var(--qz-accent);
    }
  `,
})
export class FavoriteSwitch {
  /** The first value is ignored, because the switch starts off. Later changes set it. */
  readonly showFavorite = input(false);
  readonly showFavoriteOutput = output<boolean>();

  protected readonly isOn = linkedSignal<boolean, boolean>({
    source: this.showFavorite,
    computation: (given, previous) => !!previous && given,
  });

  protected toggle(): void {
    this.isOn.update((on) => !on);
    this.showFavoriteOutput.emit(this.isOn());
  }
}
