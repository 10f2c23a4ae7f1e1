import {
  Component,
  ElementRef,
  Injector,
  afterNextRender,
  computed,
  effect,
  inject,
  input,
  output,
  signal,
  untracked,
} from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Modals } from '../../core/overlays/modals';
import { BetPickService } from '../../offer-data/catalogue/bet-pick-service';
import { PrematchBetService } from '../../offer-data/odds/prematch-bet-service';

/**
 * Bar with the markets of a sport on a phone, in the user's own order. The rows of the list show the selected
 * market.
 */
@Component({
  selector: 'qz-betpickgroup-filter',
  imports: [TranslatePipe],
  template: `
    @if (sport() && !isSpecial()) {
      <button
        type="button"
        class="bare icon-pin"
        [class.selected]="favoritesOnly()"
        [attr.aria-pressed]="favoritesOnly()"
        [attr.aria-label]="'offer.favorites_only' | translate"
        (click)="toggleFavorites()"
      ></button>
      @for (group of shownGroups(); track group.id) {
        <button
          type="button"
          [id]="'groupBtn_' + group.id + location()"
          [class.selected]="group.id === chosen()"
          [attr.aria-pressed]="group.id === chosen()"
          (click)="choose(group.id)"
        >
          {{ nameOf(group.name) }}
        </button>
      }
      <button
        type="button"
        class="bare icon-plus"
        [attr.aria-label]="'offer.more_markets' | translate"
        (click)="openOrder()"
      ></button>
    }
  `,
  styleUrl: './bet-pick-group-filter.css',
  host: { role: 'group', '[class.empty]': '!sport() || isSpecial()' },
})
export class BetPickGroupFilter {
  /** Suffix of the button ids, in case a page has several bars. */
  readonly location = input('');
  readonly sport = input<string | null>();
  /** A new value resets the selection to the first market, like a new sport. */
  readonly list = input<unknown>();
  /** Emits the layout column of the selected market. */
  readonly columnOutput = output<number>();
  readonly favOutput = output<boolean>();

  protected readonly favoritesOnly = signal(false);
  protected readonly chosen = signal<number | null>(null);
  protected readonly isSpecial = computed(() => {
    this.betPicks.version();
    return this.betPicks.isPMTopSpecialSport(this.sport());
  });
  protected readonly shownGroups = computed(() => {
    this.betPicks.version();
    return this.betPicks
      .getPMTopBetPickGroupList(this.sport())
      .filter(({ favorite }) => favorite || !this.favoritesOnly())
      .sort((one, other) => one.orderNumber - other.orderNumber);
  });
  private readonly betPicks = inject(BetPickService);
  private readonly captions = inject(PrematchBetService);
  private readonly modals = inject(Modals);
  private readonly injector = inject(Injector);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    // After every login the same catalogue is loaded again. Keep the selection in this case.
    let previous: { readonly sport?: string | null; readonly list?: unknown } = {};
    effect(() => {
      const now = { sport: this.sport(), list: this.list() };
      if (!this.betPicks.version()) return;
      const isSame = now.sport === previous.sport && now.list === previous.list;
      const isKept = isSame && untracked(this.shownGroups).some(({ id }) => id === untracked(this.chosen));
      previous = now;
      if (!isKept) untracked(() => this.chooseFirst());
    });
  }

  protected nameOf(name: string): string {
    return this.captions.getBetPickOrGroupName(name, ' ', '', '', '') ?? '';
  }

  protected choose(groupId: number): void {
    this.chosen.set(groupId);
    const positions = this.betPicks.getPMTopBetPickGroupPositionList(this.sport(), 'DEFAULT');
    const position = positions?.find(({ betPickGroupId }) => betPickGroupId === groupId);
    if (position) this.columnOutput.emit(position.columnPosition);
  }

  protected toggleFavorites(): void {
    this.setFavoritesOnly(!this.favoritesOnly());
    this.chooseFirst();
  }

  protected async openOrder(): Promise<void> {
    const modal = await this.modals.open(async () => {
      const { BetPickGroupModal } = await import('bundles/offer');
      return {
        component: BetPickGroupModal,
        componentProps: { sport: this.sport() },
        cssClass: 'custom-modal',
      };
    });
    if (!modal) return;
    const { data: groupId } = await modal.onDidDismiss<number>();
    if (groupId === undefined) {
      this.chooseFirst();
    } else {
      if (this.favoritesOnly()) this.setFavoritesOnly(false);
      this.choose(groupId);
    }
    // The button of the market may not be rendered before.
    afterNextRender(() => this.scrollToChosen(), { injector: this.injector });
  }

  /** Searches only in this bar, because a page in the background may have a button with the same id. */
  private scrollToChosen(): void {
    const button = this.host.querySelector(`#groupBtn_${this.chosen()}${this.location()}`);
    button?.scrollIntoView({ block: 'nearest', inline: 'center' });
  }

  private setFavoritesOnly(on: boolean): void {
    this.favoritesOnly.set(on);
    this.favOutput.emit(on);
  }

  private chooseFirst(): void {
    const [first] = this.shownGroups();
    if (first) this.choose(first.id);
  }
}
