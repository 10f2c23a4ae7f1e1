import type { Page } from '@playwright/test';

interface Barcode {
  readonly displayValue: string;
  /** Clockwise from the top left corner, in device pixels. */
  readonly cornerPoints: readonly (readonly [number, number])[];
}

/**
 * Makes the page run as if in the native app. Its scanner reads the barcodes passed to `show`. All other plugins
 * work as in a browser.
 */
export async function simulateNativeScanner(page: Page): Promise<{ show(barcode: Barcode): Promise<void> }> {
  await page.addInitScript(() => {
    const results: Record<string, unknown> = {
      checkPermissions: { camera: 'prompt' },
      requestPermissions: { camera: 'granted' },
      isTorchAvailable: { available: true },
      getMinZoomRatio: { zoomRatio: 1 },
      getMaxZoomRatio: { zoomRatio: 8 },
    };
    const listeners = new Map<string, (event: unknown) => void>();
    const methods = ['startScan', 'stopScan', 'removeListener', ...Object.keys(results)];
    Object.assign(window, {
      CapacitorCustomPlatform: { name: 'android' },
      Capacitor: {
        getPlatform: () => 'android',
        isNativePlatform: () => true,
        PluginHeaders: [
          {
            name: 'BarcodeScanner',
            methods: [...methods.map((name) => ({ name, rtype: 'promise' })), { name: 'addListener' }],
          },
        ],
        nativePromise: (_: string, method: string, { callbackId = '' } = {}) => {
          if (method === 'removeListener') listeners.delete(callbackId);
          return Promise.resolve(results[method]);
        },
        nativeCallback: (_: string, __: string, ___: unknown, callback: (event: unknown) => void) => {
          const id = String(listeners.size + 1);
          listeners.set(id, callback);
          return Promise.resolve(id);
        },
      },
      showBarcode: (barcode: unknown) => listeners.forEach((listener) => listener({ barcodes: [barcode] })),
    });
  });
  return {
    show: (barcode) =>
      page.evaluate(
        (seen) => (window as unknown as { showBarcode(seen: Barcode): void }).showBarcode(seen),
        barcode,
      ),
  };
}
