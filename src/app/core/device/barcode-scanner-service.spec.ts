/*
 * Tests the scanner against a fake plugin, in the native app and in a browser. The fake keeps the
 * listener that the service registers, so a test can emit barcodes itself. The body's class then
 * shows whether the page was made visible again.
 */
import { TestBed } from '@angular/core/testing';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { BarcodeScannerService } from './barcode-scanner-service';
import { PlatformService } from './platform-service';

const plugin = vi.hoisted(() => ({ addListener: vi.fn(), startScan: vi.fn(), stopScan: vi.fn() }));
vi.mock('@capacitor-mlkit/barcode-scanning', () => ({ BarcodeScanner: plugin }));

describe('BarcodeScannerService', () => {
  const isInvisible = () => document.body.classList.contains('barcode-scanner-active');
  const removeListener = vi.fn();
  let emitBarcodes: (...values: string[]) => void;

  function scannerOn(isNative: boolean): BarcodeScannerService {
    const platform = { isNative: () => isNative };
    TestBed.configureTestingModule({ providers: [{ provide: PlatformService, useValue: platform }] });
    return TestBed.inject(BarcodeScannerService);
  }

  beforeEach(() => {
    vi.clearAllMocks();
    plugin.startScan.mockResolvedValue(undefined);
    // Passes all values in a single event, as the plugin does for the barcodes of one picture.
    plugin.addListener.mockImplementation(async (_event, listener) => {
      emitBarcodes = (...values) => listener({ barcodes: values.map((displayValue) => ({ displayValue })) });
      return { remove: removeListener };
    });
  });

  it('shows the camera until the first barcode is read', async () => {
    const scan = scannerOn(true).scanSingle();
    // The service registers its listener before it starts the camera, so `emitBarcodes` is set
    // once `startScan` was called.
    await vi.waitFor(() => expect(plugin.startScan).toHaveBeenCalled());
    expect(isInvisible()).toBe(true);
    emitBarcodes('first', 'second');
    expect(await scan).toEqual({ value: 'first' });
    expect(isInvisible()).toBe(false);
    expect(plugin.stopScan).toHaveBeenCalledOnce();
    expect(removeListener).toHaveBeenCalledOnce();
  });

  it('shows the page again when the camera does not start', async () => {
    // The listener already exists when the start fails, so the cleanup has to remove it as well.
    plugin.startScan.mockRejectedValue(new Error('no camera'));
    await expect(scannerOn(true).scanSingle()).rejects.toThrow('no camera');
    expect(isInvisible()).toBe(false);
    expect(removeListener).toHaveBeenCalledOnce();
  });

  it('reports in a browser that there is no scanner', async () => {
    const scanner = scannerOn(false);
    expect(await scanner.isSupported()).toEqual({ supported: false });
    expect(await scanner.requestPermission()).toBe(false);
    // Here the service rejects instead of waiting for a barcode that can't come, whereas
    // `stopScan` quietly does nothing.
    await expect(scanner.scanSingle()).rejects.toThrow();
    await scanner.stopScan();
    expect(isInvisible()).toBe(false);
    expect(plugin.stopScan).not.toHaveBeenCalled();
  });
});
