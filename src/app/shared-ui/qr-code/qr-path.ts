interface Modules {
  readonly size: number;
  /** Row by row. 1 means a dark module. */
  readonly data: ArrayLike<number>;
}

/** Returns the dark modules of a QR code as one SVG path. */
export function qrPath({ size, data }: Modules): { readonly size: number; readonly path: string } {
  const modules = Array.from(data).join('');
  const rows = Array.from({ length: size }, (_, y) => barPath(modules.slice(y * size, (y + 1) * size), y));
  return { size, path: rows.join('') };
}

/**
 * Returns the SVG path of one row of a QR code or of a barcode, with a bar for each run of ones. A module is one
 * unit wide and high.
 */
export function barPath(modules: string, y = 0): string {
  return [...modules.matchAll(/1+/g)]
    .map(({ 0: bar, index }) => `M${index} ${y}h${bar.length}v1h-${bar.length}z`)
    .join('');
}
