import { Component, effect, input, output, signal, untracked } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { SideScroll } from '../../shared-ui/side-scroll/side-scroll';

/** The sports of a list as a strip of icons, one of them or all chosen. */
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
  /** For a list that chooses its sport itself; left out, the taps alone decide. */
  readonly selectedSport = input<string | null>();
  /** Null stands for all; a tap on the chosen sport says it again. */
  readonly selectedSportOutput = output<string | null>();

  protected readonly selected = signal<string | null>(null);

  constructor() {
    // A new list starts without a choice, but one that still holds the chosen sport keeps it.
    effect(() => {
      const sports = this.sports() ?? [];
      const first = this.selectedSport() ?? (this.hideAllButton() ? (sports[0] ?? null) : null);
      this.selected.update((code) => (code && sports.includes(code) ? code : first));
    });
    effect(() => {
      const given = this.selectedSport();
      if (given !== undefined) this.selected.set(given);
    });
    // The chosen sport has no matches here any more: back to all of them.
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
