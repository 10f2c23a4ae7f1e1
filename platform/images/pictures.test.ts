/*
 * Checks over HTTP that the image lists and the image routes agree, using a running platform of
 * one edition. The tests read a list first and then request pictures by the ids found in it, as a
 * client would. That way they cover the composing of an id as well as its decoding. The last test
 * follows a promoted match further, to the offer and to the statistics.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { startTestPlatform } from '../testing/start-test-platform.ts';
import { IMAGE_SIZES } from './pictures.ts';

const { addressOf } = startTestPlatform('korme');
const ask = (path: string, request?: RequestInit) => fetch(addressOf(path), request);

// Phone and desktop differ in the last digit of the id and in the size, so both are requested.
for (const deviceType of ['M', 'D']) {
  test(`every image in the lists for ${deviceType} exists and contains its text`, async () => {
    const requests = Object.keys(IMAGE_SIZES).map((imageType) => ({ imageType, deviceType }));
    const response = await ask('/vudo/async/allImages.json', {
      method: 'POST',
      body: JSON.stringify(requests),
    });
    const sets = (await response.json()) as Record<
      string,
      { ImageWithTranslations: { iImage: { id: number; fileType: string } }[] }
    >;
    // The answer has one list per requested type, in the order of the request.
    assert.deepEqual(Object.keys(sets), Object.keys(IMAGE_SIZES));
    // There are thousands of games, so only check some of them.
    const images = Object.values(sets).flatMap((set) =>
      set.ImageWithTranslations.slice(0, 25).map(({ iImage }) => iImage),
    );
    // Without this, empty lists would let the loop below pass without checking anything.
    assert.ok(images.length > 5);
    for (const { id, fileType } of images) {
      const picture = await ask(`/vudo/img/korvan/icimage_${id}${fileType}`);
      const type = picture.headers.get('content-type');
      // Game pictures are bitmaps, so only their type can be compared; the others are SVG and must
      // have a text element that is not empty.
      if (fileType === '.webp') assert.equal(type, 'image/webp');
      else assert.match(await picture.text(), /<text[^>]*>[^<]+<\/text>/);
    }
  });
}

test('returns images in the requested language', async () => {
  const words = async (locale: string) => {
    const response = await ask(`/vudo/async/images.json?imageType=HOME&deviceType=M&locale=${locale}`);
    const { ImageWithTranslations } = (await response.json()) as {
      ImageWithTranslations: { iImage: { id: number } }[];
    };
    // The locale is not repeated here: the language has to come from the id in the list.
    return (await ask(`/vudo/img/korvan/icimage_${ImageWithTranslations[0]!.iImage.id}.svg`)).text();
  };
  assert.match(await words('en'), /The big matches/);
  assert.match(await words('sr_ME'), /Najveći mečevi/);
});

test('one image on the home page shows a match that can be bet on and has statistics', async () => {
  const response = await ask('/vudo/async/images.json?imageType=HOME&deviceType=M');
  const { ImageWithTranslations } = (await response.json()) as {
    ImageWithTranslations: { iImage: { matchId?: number; tipTypeToken?: string } }[];
  };
  // Needs an open match marked as super. Without one no image has a matchId, and the next step
  // fails on undefined.
  const [promoted] = ImageWithTranslations.flatMap(({ iImage }) => (iImage.matchId ? [iImage] : []));
  const { odds } = (await (await ask(`/restapi/offer/en/match/${promoted!.matchId}`)).json()) as {
    odds: Record<string, number>;
  };
  // A tip without odds fails too, because undefined > 1 is false.
  assert.ok(promoted!.tipTypeToken!.split('#').every((tip) => odds[tip]! > 1));
  const statistics = await ask(`/external/statistics/srl/${promoted!.matchId}`);
  assert.match(await statistics.text(), /Poslednji mečevi/);
});
