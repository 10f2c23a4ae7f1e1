import { Component, input, resource } from '@angular/core';
import { barPath } from '../qr-code/qr-path';

/** Barcode for the scanner in a betting shop. */
@Component({
  selector: 'qz-barcode',
  template: `
    @if (bars.hasValue()) {
      <svg
        role="img"
        preserveAspectRatio="none"
        [attr.aria-label]="code()"
        [attr.viewBox]="'0 0 ' + bars.value().width + ' 1'"
      >
        <path [attr.d]="bars.value().path" />
      </svg>
    }
  `,
  styles: `
    :host {
      display: block;
      max-width: 320px;
      margin: 0 auto;
      padding: var(--qz-space-3) var(--qz-space-6);
      border-radius: var(--qz-radius);
      background: #fff;
    }

    svg {
      display: block;
      width: 100%;
      height: 64px;
      shape-rendering: crispedges;
    }
  `,
})
export class Barcode {
  readonly code = input.required<string>();

  protected readonly bars = resource({
    params: () => this.code(),
    loader: async ({ params }) => {
      const { default: drawBarcode } = await import('jsbarcode');
      const drawn: { encodings?: readonly { readonly data: string }[] } = {};
      drawBarcode(drawn, params, { format: 'CODE128' });
      const modules = drawn.encodings?.map(({ data }) => data).join('') ?? '';
      return { width: modules.length, path: barPath(modules) };
    },
  });
}
