import { type DocumentImageOptions, type DrawingTools, drawDocument } from './document-image';

const TOOLS: DrawingTools<OffscreenCanvas> = {
  open: (file) => createImageBitmap(file),
  createCanvas: (width, height) => new OffscreenCanvas(width, height),
  write: (canvas, type, quality) => canvas.convertToBlob({ type, quality }),
};

/** Responds with the image, or with `null` if it can't be drawn. */
addEventListener('message', async ({ data }: MessageEvent<DocumentImageOptions>) => {
  postMessage(await drawDocument(data, TOOLS).catch(() => null));
});
