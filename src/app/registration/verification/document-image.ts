/** The images of a document, which are drawn into one image. */
export interface DocumentImageOptions {
  readonly pictures: readonly Blob[];
  /** Maximum size of each image. They are drawn below each other. */
  readonly maxSize: { readonly width: number; readonly height: number };
  /** If set, the width and height of each image are divided by it instead of being fitted into `maxSize`. */
  readonly divisor?: number;
  /** Crops the result to the size of its only image. */
  readonly isTrimmed?: boolean;
  readonly type: string;
  /** Size in bytes from which the result is too large. */
  readonly sizeLimit: number;
}

interface Picture {
  readonly width: number;
  readonly height: number;
  close?(): void;
}

interface Canvas {
  readonly width: number;
  readonly height: number;
  getContext(kind: '2d'): unknown;
}

/** Functions that read and write images. They differ between a worker and the main thread. */
export interface DrawingTools<C extends Canvas = Canvas> {
  open(file: Blob): Promise<Picture>;
  createCanvas(width: number, height: number): C;
  write(canvas: C, type: string, quality: number): Promise<Blob>;
}

/** Draws the images upright, as large as `maxSize` allows. */
export async function drawDocument<C extends Canvas>(
  options: DocumentImageOptions,
  tools: DrawingTools<C>,
): Promise<Blob> {
  const { pictures, maxSize, divisor, isTrimmed, type, sizeLimit } = options;
  const opened = await Promise.all(pictures.map((picture) => tools.open(picture)));
  const drawn = opened.map((picture) => {
    const scale = divisor
      ? 1 / divisor
      : Math.min(maxSize.width / picture.width, maxSize.height / picture.height);
    return { picture, width: Math.round(picture.width * scale), height: Math.round(picture.height * scale) };
  });
  const { width, height } = isTrimmed ? drawn[0]! : maxSize;
  const canvas = tools.createCanvas(width, height * drawn.length);
  const context = canvas.getContext('2d') as CanvasRenderingContext2D;
  context.fillStyle = 'white';
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.imageSmoothingQuality = 'high';
  drawn.forEach((image, i) => {
    context.drawImage(image.picture as ImageBitmap, 0, height * i, image.width, image.height);
    image.picture.close?.();
  });
  let file = await tools.write(canvas, type, 1);
  for (let quality = 0.9; file.size >= sizeLimit && quality > 0.5; quality -= 0.1) {
    file = await tools.write(canvas, 'image/jpeg', quality);
  }
  return file;
}
