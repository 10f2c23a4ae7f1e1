import { Component, input, resource } from '@angular/core';
import { Failure } from '../failure/failure';
import { LoadingSpinner } from '../loading-spinner/loading-spinner';
import { qrPath } from './qr-path';

/** QR code with a URL, to be scanned with another device. */
@Component({
  selector: 'qz-qr-code',
  imports: [Failure, LoadingSpinner],
  template: `
    @if (code.hasValue()) {
      <!-- A QR code needs a white margin of four modules. -->
      <svg
        role="img"
        aria-label="QR"
        [attr.viewBox]="'-4 -4 ' + (code.value().size + 8) + ' ' + (code.value().size + 8)"
      >
        <path [attr.d]="code.value().path" />
      </svg>
    } @else if (code.error()) {
      <qz-failure (retry)="code.reload()" />
    } @else {
      <qz-loading-spinner />
    }
  `,
  styleUrl: './qr-code.css',
})
export class QrCode {
  readonly address = input.required<string>();
  /** Error correction level: the code can still be read if about 7% (L) or 15% (M) of it is damaged. */
  readonly correction = input<'L' | 'M'>('L');

  protected readonly code = resource({
    params: () => ({ address: this.address(), errorCorrectionLevel: this.correction() }),
    loader: async ({ params: { address, errorCorrectionLevel } }) => {
      const { default: qrCode } = await import('qrcode');
      return qrPath(qrCode.create(address, { errorCorrectionLevel }).modules);
    },
  });
}
