import { Service, inject } from '@angular/core';
import { numberOf } from '../../core/settings/number-of';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { type DocumentImageOptions, type DrawingTools, drawDocument } from './document-image';

/** An image or a PDF of a document. It is kept in memory while its page is open, and never stored. */
export interface DocumentFile {
  readonly blob: Blob;
  readonly type: 'jpeg' | 'png' | 'pdf';
  readonly name?: string;
}

/** Size in bytes from which a document is too large for the platform. */
export const MAX_DOCUMENT_SIZE = 1_048_576;

/** The same for documents with small print, which must stay legible. */
export const MAX_PRINT_SIZE = 2_000_000;

/** Maximum width and height of an image in pixels, unless the operator has set them. */
const DEFAULT_IMAGE_SIZE = 600;
/** The first bytes of each type, as the file name can be wrong. Other images are converted to PNG. */
const FILE_SIGNATURES = { jpeg: '\xff\xd8', png: '\x89PNG', pdf: '%PDF' } as const;

/** Converts the user's photos and files to the types and sizes that the platform accepts. */
@Service()
export class DocumentConverter {
  private readonly parameters = inject(ParameterUtils);

  /** Rejects if the file is neither a PDF nor an image. */
  async read(blob: Blob, name?: string): Promise<DocumentFile> {
    const type = (await typeOf(blob)) ?? 'png';
    return type === 'pdf' ? { blob, type, name } : this.draw([blob], type, { isTrimmed: true });
  }

  /**
   * Doesn't change an image that is small enough. If the file has e.g. 3 times the maximum size, the width and
   * height of the image are divided by 3.
   */
  async readPrint(blob: Blob, name?: string): Promise<DocumentFile> {
    const type = await typeOf(blob);
    const divisor = Math.floor(blob.size / MAX_PRINT_SIZE);
    if (type === 'pdf' || (type && !divisor)) return { blob, type, name };
    return this.draw([blob], 'jpeg', {
      isTrimmed: true,
      divisor: divisor || 1,
      sizeLimit: MAX_PRINT_SIZE,
    });
  }

  /**
   * Draws the sides of a document below each other in one image. A PDF already contains all sides and isn't
   * changed.
   */
  async join(files: readonly DocumentFile[]): Promise<DocumentFile> {
    const [first] = files as readonly [DocumentFile];
    if (first.type === 'pdf') return first;
    return this.draw(
      files.map(({ blob }) => blob),
      first.type,
    );
  }

  private async draw(
    pictures: readonly Blob[],
    type: string,
    options: Partial<DocumentImageOptions> = {},
  ): Promise<DocumentFile> {
    const maxSizeOf = (side: 'Width' | 'Height') =>
      numberOf(this.parameters.getIcParameterValue(`uploadDocument.imagePlacement${side}`)) ||
      DEFAULT_IMAGE_SIZE;
    const blob = await renderDocument({
      pictures,
      maxSize: { width: maxSizeOf('Width'), height: maxSizeOf('Height') },
      type: `image/${type}`,
      sizeLimit: MAX_DOCUMENT_SIZE,
      ...options,
    });
    return { blob, type: blob.type === 'image/jpeg' ? 'jpeg' : 'png' };
  }
}

async function typeOf(blob: Blob): Promise<DocumentFile['type'] | undefined> {
  const head = String.fromCharCode(...new Uint8Array(await blob.slice(0, 4).arrayBuffer()));
  const types = Object.keys(FILE_SIGNATURES) as (keyof typeof FILE_SIGNATURES)[];
  return types.find((type) => head.startsWith(FILE_SIGNATURES[type]));
}

/** Returns the content as base64, as the platform expects it. */
export function base64Of(blob: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result).replace(/^[^,]*,/, ''));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(blob);
  });
}

/**
 * Draws in a worker, as a large photo would block the main thread of a cheap phone. If there is no worker, or if
 * it fails, draws on the main thread.
 */
async function renderDocument(options: DocumentImageOptions): Promise<Blob> {
  return (await renderInWorker(options)) ?? drawDocument(options, MAIN_THREAD_TOOLS);
}

async function renderInWorker(options: DocumentImageOptions): Promise<Blob | null> {
  try {
    const worker = new Worker(new URL('./document-image.worker', import.meta.url), { type: 'module' });
    const picture = await new Promise<Blob | null>((resolve) => {
      worker.onmessage = ({ data }) => resolve(data);
      worker.onerror = () => resolve(null);
      worker.postMessage(options);
    });
    worker.terminate();
    return picture;
  } catch {
    return null;
  }
}

const MAIN_THREAD_TOOLS: DrawingTools<HTMLCanvasElement> = {
  async open(file) {
    const picture = new Image();
    picture.src = URL.createObjectURL(file);
    try {
      await picture.decode();
      return picture;
    } finally {
      URL.revokeObjectURL(picture.src);
    }
  },
  createCanvas: (width, height) => Object.assign(document.createElement('canvas'), { width, height }),
  write: (canvas, type, quality) =>
    new Promise((resolve, reject) =>
      canvas.toBlob(
        (file) => (file ? resolve(file) : reject(new Error('The picture could not be converted'))),
        type,
        quality,
      ),
    ),
};
