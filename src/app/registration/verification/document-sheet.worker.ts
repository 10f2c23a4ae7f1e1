import { type SheetOrder, type SheetTools, drawSheet } from './document-sheet';

const TOOLS: SheetTools<OffscreenCanvas> = {
  open: (file) => createImageBitmap(file),
  sheet: (width, height) => new OffscreenCanvas(width, height),
  write: (sheet, type, quality) => sheet.convertToBlob({ type, quality }),
};

/** Responds with the image, or with `null` if it can't be drawn. */
addEventListener('message', async ({ data }: MessageEvent<SheetOrder>) => {
  postMessage(await drawSheet(data, TOOLS).catch(() => null));
});
