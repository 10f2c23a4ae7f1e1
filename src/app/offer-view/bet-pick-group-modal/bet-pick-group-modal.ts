import { NgTemplateOutlet } from '@angular/common';
import { Component, Injector, type OnInit, afterNextRender, inject, input, signal } from '@angular/core';
import type { ReorderEndEventDetail } from '@ionic/angular';
import { IonReorder } from '@ionic/angular/ion-reorder';
import { IonReorderGroup } from '@ionic/angular/ion-reorder-group';
import { TranslatePipe } from '@ngx-translate/core';
import { Modals } from '../../core/overlays/modals';
import type { OrderedBetPickGroup } from '../../offer-data/catalogue/bet-pick-catalogue';
import { BetPickService } from '../../offer-data/catalogue/bet-pick-service';
import { FavoriteService } from '../../offer-data/favourites/favorite-service';
import { PrematchBetService } from '../../offer-data/odds/prematch-bet-service';
import { ModalHeader } from '../../shared-ui/modal-header/modal-header';

/** The first markets can't be moved, because they are the columns on the desktop. */
const FIXED = 3;

/** Dialog where the user reorders the markets of a sport, stars some of them, or selects one. */
@Component({
  selector: 'qz-betpickgroup-modal',
  imports: [IonReorder, IonReorderGroup, ModalHeader, NgTemplateOutlet, TranslatePipe],
  templateUrl: './bet-pick-group-modal.html',
  styleUrl: './bet-pick-group-modal.css',
})
export class BetPickGroupModal implements OnInit {
  readonly sport = input.required<string>();

  protected readonly groups = signal<readonly OrderedBetPickGroup[]>([]);
  protected readonly fixed = FIXED;
  private readonly betPicks = inject(BetPickService);
  private readonly favorites = inject(FavoriteService);
  private readonly captions = inject(PrematchBetService);
  private readonly modals = inject(Modals);
  private readonly injector = inject(Injector);

  ngOnInit(): void {
    const groups = this.betPicks.getPMTopBetPickGroupList(this.sport());
    this.groups.set(groups.sort((one, other) => one.orderNumber - other.orderNumber));
  }

  protected nameOf({ name }: OrderedBetPickGroup): string {
    return this.captions.getBetPickOrGroupName(name, ' ', '', '', '') ?? '';
  }

  protected toggle({ id }: OrderedBetPickGroup): void {
    this.groups.update((groups) =>
      groups.map((group) => (group.id === id ? { ...group, favorite: !group.favorite } : group)),
    );
  }

  protected drop({ detail }: CustomEvent<ReorderEndEventDetail>): void {
    // The list is rendered again, so Ionic must not move the rows itself.
    detail.complete(false);
    this.move(detail.from, detail.to);
  }

  /** Keeps the focus on the moved row. */
  protected moveByKey(event: Event, from: number, to: number): void {
    event.preventDefault();
    const handle = event.currentTarget as HTMLElement;
    this.move(from, to);
    afterNextRender(() => handle.focus(), { injector: this.injector });
  }

  /** `from` and `to` don't count the markets that can't be moved. */
  protected move(from: number, to: number): void {
    const groups = [...this.groups()];
    const [moved] = groups.splice(from + FIXED, 1);
    if (!moved || to < 0 || to + FIXED > groups.length) return;
    groups.splice(to + FIXED, 0, moved);
    this.groups.set(groups);
  }

  protected save(): void {
    const groups = this.groups().map((group, index) => ({ ...group, orderNumber: index + 1 }));
    this.favorites.updateGroupFavoriteList(groups);
    void this.modals.dismiss();
  }

  /** Selects the market and closes the dialog without saving its changes. */
  protected choose({ id }: OrderedBetPickGroup): void {
    void this.modals.dismiss(id);
  }

  protected close(): void {
    void this.modals.dismiss();
  }
}
