interface Modules {
  readonly size: number;
  /** Row by row. 1 means a dark module. */
  readonly data: ArrayLike<number>;
}

/** Returns the dark modules of a QR code as one SVG path. A module is one unit wide. */
export function qrPath({ size, data }: Modules): { readonly size: number; readonly path: string } {
  let path = '';
  for (let start = 0; start < size * size; start++) {
    if (!data[start]) continue;
    const rowEnd = start - (start % size) + size;
    let end = start;
    while (end < rowEnd && data[end]) end++;
    path += `M${start % size} ${Math.floor(start / size)}h${end - start}v1h${start - end}z`;
    start = end - 1;
  }
  return { size, path };
}
