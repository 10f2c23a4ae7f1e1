import { Component, computed, inject, input } from '@angular/core';
import { OddPipe } from '../../core/pipes/odd-pipe';
import { oddChange } from '../../shared-ui/odd-change';
import { TicketServiceLoader } from '../../tickets/ticket-service-loader';

/**
 * Button of one outcome of a running match. The parent handles the taps, and must ignore them while it is
 * locked.
 */
@Component({
  selector: 'qz-live-odd',
  imports: [OddPipe],
  template: `
    <button
      type="button"
      [class]="'odd-change odd-btn live-odd ' + oddChangeState()"
      [class.locked]="locked()"
      [class.closed]="locked() || !oddValue()"
      [class.active-odd]="isActive()"
      [title]="label() ?? ''"
      [attr.aria-pressed]="isActive()"
      [attr.aria-disabled]="locked()"
    >
      <small>
        {{ caption() }}
        @if (specifiers()) {
          <span [class.special-value-part]="!showCaption()">{{ specifiers() }}</span>
        }
      </small>
      <b>{{ locked() ? '-' : (oddValue() | odd) }}</b>
    </button>
  `,
  styles: `
    :host {
      flex: 1;
      min-width: 0;
    }

    /* No size containment, because the button grows with its text. */
    button {
      width: 100%;
      contain: layout paint style;
    }
  `,
})
export class LiveOdd {
  readonly oddCode = input<string | number>();
  readonly tipTypeCode = input<string | number>();
  readonly matchCode = input<number>();
  readonly liveBetPickCode = input<number>();
  readonly specValue = input<string | null>();
  readonly caption = input<string | null>();
  readonly locked = input(false);
  readonly showCaption = input(true);
  readonly displaySpecialValue = input(false);
  readonly displaySpecifiers = input<string | null>();
  readonly label = input<string | null>();
  readonly oddValue = input<number | null>();

  protected readonly oddChangeState = oddChange(this.oddValue);
  protected readonly specifiers = computed(() =>
    this.displaySpecialValue() && !this.locked() ? this.displaySpecifiers() : null,
  );
  protected readonly isActive = computed(() => {
    const [matchCode, pick] = [this.matchCode(), this.liveBetPickCode()];
    if (matchCode === undefined || pick === undefined) return false;
    return !!this.tickets.loaded()?.hasLiveBetPickCodeForMatch(matchCode, pick, this.specValue());
  });
  private readonly tickets = inject(TicketServiceLoader);
}
