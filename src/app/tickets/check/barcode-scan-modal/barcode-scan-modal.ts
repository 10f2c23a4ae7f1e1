import {
  Component,
  DOCUMENT,
  DestroyRef,
  ElementRef,
  type OnInit,
  afterNextRender,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { timer } from 'rxjs';
import {
  type BarcodeScannedEvent,
  BarcodeScannerService,
  type ScanOptions,
} from '../../../core/device/barcode-scanner-service';
import { ModalHeader } from '../../../shared-ui/modal-header/modal-header';
import { isInSquare, toDevicePixels } from '../scan-square';

/** While the body has this class, the camera picture is visible behind the page. */
const SCANNING_CLASS = 'barcode-scanner-active';
const SCAN_START_DELAY = 500;

/** Shows the camera picture with a square in the middle, and returns the barcode that is inside the square. */
@Component({
  selector: 'qz-barcode-scan-modal',
  imports: [ModalHeader, TranslatePipe],
  template: `
    <qz-modal-header [title]="'ticket_status.scannQR' | translate" (closed)="closeModal()" />
    <div #square class="square"></div>
    @if (zoom(); as range) {
      <input
        #ratio
        type="range"
        [min]="range.min"
        [max]="range.max"
        [value]="range.min"
        [attr.aria-label]="'ticket_status.zoom' | translate"
        (input)="setZoomRatio(ratio.valueAsNumber)"
      />
    }
    @if (isTorchAvailable()) {
      <button
        type="button"
        class="icon-torch"
        [attr.aria-label]="'ticket_status.torch' | translate"
        (click)="toggleTorch()"
      ></button>
    }
  `,
  styleUrl: './barcode-scan-modal.css',
})
export class BarcodeScanModal implements OnInit {
  readonly formats = input<NonNullable<ScanOptions['formats']>>([]);
  readonly lensFacing = input<NonNullable<ScanOptions['lensFacing']>>('BACK');

  protected readonly isTorchAvailable = signal(false);
  protected readonly zoom = signal<{ readonly min: number; readonly max: number } | null>(null);
  private readonly square = viewChild.required<ElementRef<HTMLElement>>('square');
  private readonly scanner = inject(BarcodeScannerService);
  private readonly document = inject(DOCUMENT);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly destroyRef = inject(DestroyRef);
  private listener: { remove(): Promise<void> } | undefined;

  constructor() {
    afterNextRender(() => {
      timer(SCAN_START_DELAY)
        .pipe(takeUntilDestroyed(this.destroyRef))
        .subscribe(() => {
          this.startScan().catch((error) => {
            console.error('Could not start the barcode scanner:', error);
            this.closeModal();
          });
        });
    });
    this.destroyRef.onDestroy(() => void this.stopScan());
  }

  async ngOnInit(): Promise<void> {
    const { available } = await this.scanner.isTorchAvailable().catch(() => ({ available: false }));
    this.isTorchAvailable.set(available);
  }

  async startScan(): Promise<void> {
    if (!(await this.scanner.requestPermission())) return this.closeModal();
    this.document.body.classList.add(SCANNING_CLASS);
    this.listener = await this.scanner.barcodeScanListener((event) => this.acceptBarcode(event));
    await this.scanner.startScan({ formats: this.formats(), lensFacing: this.lensFacing() });
    // The dialog was closed while the camera was still starting.
    if (this.destroyRef.destroyed) return this.stopScan();
    try {
      const [{ zoomRatio: min }, { zoomRatio: max }] = await Promise.all([
        this.scanner.getMinZoomRatio(),
        this.scanner.getMaxZoomRatio(),
      ]);
      this.zoom.set({ min, max });
    } catch (error) {
      console.warn('Could not read the zoom range of the camera:', error);
    }
  }

  async stopScan(): Promise<void> {
    this.document.body.classList.remove(SCANNING_CLASS);
    await this.listener?.remove();
    await this.scanner.stopScan();
  }

  protected closeModal(barcode?: string): void {
    void this.host.closest('ion-modal')?.dismiss({ barcode });
  }

  protected toggleTorch(): void {
    void this.scanner.toggleTorch();
  }

  protected setZoomRatio(zoomRatio: number): void {
    void this.scanner.setZoomRatio({ zoomRatio: Math.trunc(zoomRatio) });
  }

  private acceptBarcode({ barcode: { displayValue, cornerPoints } }: BarcodeScannedEvent): void {
    const { devicePixelRatio } = this.document.defaultView!;
    const square = toDevicePixels(this.square().nativeElement.getBoundingClientRect(), devicePixelRatio);
    if (!isInSquare(cornerPoints, square)) return;
    void this.listener?.remove();
    this.closeModal(displayValue);
  }
}
