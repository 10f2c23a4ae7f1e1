import { expect, it } from 'vitest';
import { drawDocument } from './document-image';

const MAX_SIZE = { width: 600, height: 600 };

/** The images are replaced by their sizes. `bytes` contains the file sizes that the writes return. */
async function draw(
  sizes: readonly (readonly [number, number])[],
  isTrimmed: boolean,
  bytes = [1],
  divisor?: number,
) {
  const steps: string[] = [];
  const pictures = sizes.map((size) => size as unknown as Blob);
  const options = { pictures, maxSize: MAX_SIZE, divisor, isTrimmed, type: 'image/png', sizeLimit: 100 };
  const pen = {
    fillRect: () => undefined,
    drawImage: (_picture: object, ...position: number[]) => steps.push(position.join(' ')),
  };
  await drawDocument(options, {
    open: async (file) => {
      const [width, height] = file as unknown as readonly [number, number];
      return { width, height };
    },
    createCanvas: (width, height) => {
      steps.push(`${width} x ${height}`);
      return { width, height, getContext: () => pen };
    },
    write: async (_canvas, type, quality) => {
      steps.push(`${type} ${quality}`);
      return { size: bytes.shift() ?? 1 } as Blob;
    },
  });
  return steps;
}

it.each([
  ['a wide image', [[2000, 1000]], false, ['600 x 600', '0 0 600 300']],
  ['a cropped image', [[2000, 1000]], true, ['600 x 300', '0 0 600 300']],
  [
    'two sides',
    [
      [3000, 4000],
      [300, 400],
    ],
    false,
    ['600 x 1200', '0 0 450 600', '0 600 450 600'],
  ],
] as const)('draws %s at its position', async (_what, sizes, isTrimmed, steps) => {
  expect(await draw(sizes, isTrimmed)).toEqual([...steps, 'image/png 1']);
});

it('divides the width and height of an image by the divisor', async () => {
  expect((await draw([[3000, 4200]], true, [1], 3)).slice(0, 2)).toEqual(['1000 x 1400', '0 0 1000 1400']);
});

it('reduces the quality until the file is small enough', async () => {
  expect((await draw([[600, 600]], false, [100, 100, 99])).slice(2)).toEqual([
    'image/png 1',
    'image/jpeg 0.9',
    'image/jpeg 0.8',
  ]);
});
