import { Component, inject, input, linkedSignal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Modals } from '../../../core/overlays/modals';
import { type AckrilaLocation, cashPointLabel } from '../cash-point';

/** Dialog to choose one of the cash points that can pay out the amount. */
@Component({
  selector: 'qz-ackrila-locations-modal',
  imports: [TranslatePipe],
  templateUrl: './ackrila-locations-modal.html',
  styleUrl: './ackrila-locations-modal.css',
})
export class AckrilaLocationsModal {
  readonly locations = input<readonly AckrilaLocation[]>([]);
  readonly selectedLocation = input<AckrilaLocation | null>(null);

  protected readonly chosen = linkedSignal(() => this.selectedLocation());
  protected readonly labelOf = cashPointLabel;
  private readonly modals = inject(Modals);

  protected closeModal(): void {
    void this.modals.dismiss(this.chosen());
  }

  protected cancelModal(): void {
    void this.modals.dismiss();
  }
}
