import { Component, effect, input, output, signal, untracked } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { SideScroll } from '../../shared-ui/side-scroll/side-scroll';

/** The sports of a list as a row of icons. One of them is selected, or all. */
@Component({
  selector: 'qz-sport-filter',
  imports: [SideScroll, TranslatePipe],
  template: `
    @if (sports(); as codes) {
      <qz-side-scroll>
        <div class="chips">
          @if (!hideAllButton()) {
            <button
              type="button"
              class="sport-all"
              [class.selected]="!selected()"
              [attr.aria-pressed]="!selected()"
              [attr.aria-label]="'global.sports_all' | translate"
              (click)="select(null)"
            ></button>
          }
          @for (code of codes; track code) {
            <!-- texts: global_sport.* -->
            <button
              type="button"
              [class]="'sport-' + code"
              [class.selected]="selected() === code"
              [attr.aria-pressed]="selected() === code"
              [attr.aria-label]="'global_sport.' + code | translate"
              (click)="select(code)"
            ></button>
          }
        </div>
      </qz-side-scroll>
    }
  `,
  styleUrl: './sport-filter.css',
  host: { class: 'page-strip', role: 'group', '[attr.hidden]': 'sports() ? null : true' },
})
export class SportFilter {
  readonly hideAllButton = input(false);
  readonly sports = input<readonly string[] | null>();
  /** For lists that select the sport themselves. If missing, only taps change the selection. */
  readonly selectedSport = input<string | null>();
  /** `null` for all sports. Also emits if the user taps the selected sport again. */
  readonly selectedSportOutput = output<string | null>();

  protected readonly selected = signal<string | null>(null);

  constructor() {
    // A new list resets the selection, unless it still contains the selected sport.
    effect(() => {
      const sports = this.sports() ?? [];
      const first = this.selectedSport() ?? (this.hideAllButton() ? (sports[0] ?? null) : null);
      this.selected.update((code) => (code && sports.includes(code) ? code : first));
    });
    effect(() => {
      const given = this.selectedSport();
      if (given !== undefined) this.selected.set(given);
    });
    // If the selected sport has no matches any more, select all sports.
    effect(() => {
      const sports = this.sports();
      const sport = untracked(this.selectedSport);
      if (sport && sports && !sports.includes(sport) && !this.hideAllButton()) {
        untracked(() => this.select(null));
      }
    });
  }

  protected select(code: string | null): void {
    this.selected.set(code);
    this.selectedSportOutput.emit(code);
  }
}
