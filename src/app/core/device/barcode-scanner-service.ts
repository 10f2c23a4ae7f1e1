import { DOCUMENT, Service, inject } from '@angular/core';
import type { PluginListenerHandle } from '@capacitor/core';
import type { Barcode, BarcodeFormat, LensFacing, StartScanOptions } from '@capacitor-mlkit/barcode-scanning';
import { ReplaySubject, firstValueFrom } from 'rxjs';
import { PlatformService } from './platform-service';

export interface ScanOptions {
  readonly formats?: readonly `${BarcodeFormat}`[];
  readonly lensFacing?: `${LensFacing}`;
}

export interface BarcodeScannedEvent {
  readonly barcode: Pick<Barcode, 'displayValue' | 'cornerPoints'>;
}

interface ZoomRatio {
  readonly zoomRatio: number;
}

/** While the body has this class, the page is invisible and the camera's picture shows behind it. */
const SCANNING_CLASS = 'barcode-scanner-active';

/**
 * The barcode scanner of the native app. In a browser, it reports that it is not supported, and a scan fails
 * immediately.
 */
@Service()
export class BarcodeScannerService {
  private readonly platform = inject(PlatformService);
  private readonly document = inject(DOCUMENT);

  async isSupported(): Promise<{ readonly supported: boolean }> {
    if (!this.platform.isNative()) return { supported: false };
    const { BarcodeScanner } = await this.load();
    return BarcodeScanner.isSupported();
  }

  async isPermitted(): Promise<boolean> {
    if (!this.platform.isNative()) return false;
    const { BarcodeScanner } = await this.load();
    return (await BarcodeScanner.checkPermissions()).camera === 'granted';
  }

  async requestPermission(): Promise<boolean> {
    if (!this.platform.isNative()) return false;
    if (await this.isPermitted()) return true;
    const { BarcodeScanner } = await this.load();
    return (await BarcodeScanner.requestPermissions()).camera === 'granted';
  }

  async startScan(options?: ScanOptions): Promise<void> {
    const { BarcodeScanner } = await this.load();
    await BarcodeScanner.startScan(options as StartScanOptions | undefined);
  }

  async stopScan(): Promise<void> {
    if (!this.platform.isNative()) return;
    const { BarcodeScanner } = await this.load();
    await BarcodeScanner.stopScan();
  }

  /** The plugin reports all barcodes of a picture together. The callback gets them one by one. */
  async barcodeScanListener(callback: (event: BarcodeScannedEvent) => void): Promise<PluginListenerHandle> {
    const { BarcodeScanner } = await this.load();
    return BarcodeScanner.addListener('barcodesScanned', ({ barcodes }) =>
      barcodes.forEach((barcode) => callback({ barcode })),
    );
  }

  async isTorchAvailable(): Promise<{ readonly available: boolean }> {
    if (!this.platform.isNative()) return { available: false };
    const { BarcodeScanner } = await this.load();
    return BarcodeScanner.isTorchAvailable();
  }

  async toggleTorch(): Promise<void> {
    const { BarcodeScanner } = await this.load();
    await BarcodeScanner.toggleTorch();
  }

  async setZoomRatio(options: ZoomRatio): Promise<void> {
    const { BarcodeScanner } = await this.load();
    await BarcodeScanner.setZoomRatio(options);
  }

  async getMinZoomRatio(): Promise<ZoomRatio> {
    const { BarcodeScanner } = await this.load();
    return BarcodeScanner.getMinZoomRatio();
  }

  async getMaxZoomRatio(): Promise<ZoomRatio> {
    const { BarcodeScanner } = await this.load();
    return BarcodeScanner.getMaxZoomRatio();
  }

  /** Scans until the first barcode is read. Makes the page visible again even if the scan fails. */
  async scanSingle(): Promise<{ readonly value: string }> {
    const { classList } = this.document.body;
    const scanned = new ReplaySubject<string>(1);
    let listener: PluginListenerHandle | undefined;
    classList.add(SCANNING_CLASS);
    try {
      listener = await this.barcodeScanListener(({ barcode }) => scanned.next(barcode.displayValue));
      await this.startScan();
      const value = await firstValueFrom(scanned);
      await this.stopScan();
      return { value };
    } finally {
      classList.remove(SCANNING_CLASS);
      await listener?.remove();
    }
  }

  /** Returns the module and not the plugin: awaiting a plugin would call its method `then` in the native app. */
  private async load() {
    if (!this.platform.isNative()) throw new Error('Only the native app can scan barcodes');
    return import('@capacitor-mlkit/barcode-scanning');
  }
}
