/*
 * Looks up the name of the serving side and draws the dot only if there is one. The name goes into
 * the label for screen readers, while the side itself decides whether the dot sits at the top or
 * the bottom.
 */
import { Component, computed, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

/** Dot beside the name of the player or team that serves. Shows nothing if that isn't known. */
@Component({
  selector: 'qz-serve-mark',
  imports: [TranslatePipe],
  template: `
    @if (server(); as name) {
      <span
        class="serve"
        role="img"
        [class.away]="serving() === 'AWAY'"
        [attr.aria-label]="('match.serves' | translate) + ': ' + name"
      ></span>
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    .serve {
      flex: none;
      align-self: flex-start;
      width: 6px;
      height: 6px;
      margin: 9px var(--qz-space-1);
      border-radius: 50%;
      background: var(--qz-link);
    }

    .serve.away {
      align-self: flex-end;
    }
  `,
})
export class ServeMark {
  readonly serving = input<string>();
  readonly match = input.required<{ readonly home: string; readonly away: string }>();

  /**
   * "HOME" gives the home name and "AWAY" the away name. The match is sent without a server as
   * undefined or another word, and the lookup then gives undefined, which hides the dot.
   */
  protected readonly server = computed(() => {
    const { home, away } = this.match();
    return { HOME: home, AWAY: away }[this.serving() ?? ''];
  });
}
