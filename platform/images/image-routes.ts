/*
 * Serves the lists of images that the client asks for by type, and the pictures those lists refer
 * to. The id of a banner encodes its picture, language and device, so the list and the drawing
 * route share no stored state: one composes the number, the other takes it apart and draws the SVG
 * on request. Casino games and studios have ids and pictures of their own, from the casino code.
 * Logo, flags and resource icons are drawn without any list.
 */
import { type Reply, reply } from '../http/router.ts';
import { RESULT } from '../offer/markets/result-markets.ts';
import type { Platform } from '../platform.ts';
import { LANGUAGES, type Language, translate } from '../texts/localized-text.ts';
import { gameImages, gamePicture, studioPicture } from '../casino/pictures/casino-pictures.ts';
import { drawPromo } from '../casino/pictures/draw-promo.ts';
import { drawBanner, drawFlag, drawIcon, drawLogo } from './drawings.ts';
import { IMAGE_SIZES, type ImageType, PICTURES, type Picture } from './pictures.ts';
import { RESOURCES, RESOURCE_IMAGES } from './resources.ts';

const CACHED = 'public, max-age=3600';

interface ImageRequest {
  readonly imageType: ImageType;
  readonly deviceType: 'D' | 'M' | 'MD';
}

/** The operator's images: lists by type, and the images themselves. */
export function registerImages({ vudo, edition, offer }: Platform): void {
  // Fields that link a banner to the first open match marked as super. Without such a match the
  // result is an empty object, and the banner is listed without a link to a match.
  const matchOfTheDay = () => {
    const match = offer.open().find(({ isSuper }) => isSuper);
    if (!match) return {};
    const tipTypeToken = RESULT.tips.map(({ code }) => code).join('#');
    return { matchId: match.id, sport: match.sport, tipTypeToken, expireDate: match.kickOff };
  };

  /** Returns the images of a type. The id of an image contains the device type and the language. */
  const setOf = ({ imageType, deviceType }: ImageRequest, locale: string | null) => {
    if (imageType === 'CASINOGAME') return gameImages;
    // An unknown locale gives -1, which is raised to 0, so the first language is used.
    const language = Math.max(0, LANGUAGES.indexOf((locale ?? edition.defaultLanguage) as Language));
    const device = deviceType === 'D' ? 1 : 0;
    // A picture is listed if it has the requested type, the type has a size for the device, and
    // the picture is not limited to other editions.
    const isShown = ({ type, editions }: Picture) =>
      type === imageType &&
      sizeOf(type, device) &&
      (!editions || editions.includes(edition.properties.instanceCode));
    // Numbers are given before filtering, so a picture keeps its id whatever the type or edition.
    // The third picture in language 1 for desktop gets 3 * 100 + 1 * 10 + 1 = 311. Reordering
    // PICTURES changes the ids, and language has to stay below 10 to fit its digit.
    const images = PICTURES.map((picture, i) => ({ picture, number: i + 1 }))
      .filter(({ picture }) => isShown(picture))
      .map(({ picture, number }) => ({
        iImage: {
          id: number * 100 + language * 10 + device,
          fileType: '.svg',
          orderNumber: number,
          active: true,
          externalLink: picture.link ?? null,
          target: 'INTERNAL',
          ...(picture.hasMatch && matchOfTheDay()),
        },
      }));
    return { ImageWithTranslations: images, Match: [] };
  };

  vudo.post('/async/allImages.json', ({ json, query }) => {
    const requests = json<readonly ImageRequest[]>();
    // One unknown type refuses the whole request, before any list is built.
    const unknown = requests.find(({ imageType }) => !(imageType in IMAGE_SIZES));
    if (unknown) return reply(400, { message: `There is no image type "${unknown.imageType}"` });
    // Keyed by type alone: if a type is requested twice, for two devices, the later list replaces
    // the earlier.
    return Object.fromEntries(
      requests.map((request) => [request.imageType, setOf(request, query.get('locale'))]),
    );
  });
  vudo.get('/async/images.json', ({ query }) =>
    setOf(Object.fromEntries(query) as unknown as ImageRequest, query.get('locale')),
  );
  vudo.get('/img/:design/icimage_:id.svg', ({ params }) => {
    const id = Number(params['id']);
    // Studio ids are tried first, so a number that belongs to a studio is never read as a banner
    // id.
    const studio = studioPicture(id);
    if (studio) return drawing(studio);
    // Reverses the numbering of setOf: 311 gives index 3 - 1 = 2, language 31 % 10 = 1 and device
    // 311 % 10 = 1. An id outside the list finds no picture and ends in the 404 below.
    const picture = PICTURES[Math.floor(id / 100) - 1];
    const language = LANGUAGES[Math.floor(id / 10) % 10];
    const size = picture && sizeOf(picture.type, id % 10);
    if (!size || !language) return reply(404, { message: `There is no image ${id}` });
    const [width, height] = size;
    const { motif, promo } = picture;
    const words = { title: translate(picture.title, language), text: translate(picture.text, language) };
    const look = { width, height, ...words };
    return drawing(promo ? drawPromo({ ...look, motif: promo }) : drawBanner({ ...look, motif: motif! }));
  });
  vudo.get('/img/:design/icimage_:id.webp', async ({ params }) => {
    const picture = await gamePicture(Number(params['id']));
    return picture
      ? reply(200, picture, { 'Content-Type': 'image/webp', 'Cache-Control': CACHED })
      : reply(404, { message: `There is no image ${params['id']}` });
  });
  vudo.get('/getLogo.json', () => drawing(drawLogo()));
  vudo.get('/flag/:id.svg', ({ params }) => drawing(drawFlag(params['id']!)));
  // The size is ignored, since an SVG scales to whatever space it gets.
  vudo.get('/image/:id/:size.json', ({ params }) => drawing(drawFlag(params['id']!)));

  vudo.get('/getImageFromResource.json', ({ query }) => {
    const motif = RESOURCE_IMAGES[query.get('resourceId') ?? ''];
    return motif ? drawing(drawIcon(motif)) : reply(404, { message: 'There is no such resource' });
  });
  vudo.get('/getResource.json', ({ query }) => {
    const resource = RESOURCES[query.get('resourceId') ?? ''];
    return resource ?? reply(404, { message: 'There is no such resource' });
  });
}

/**
 * The second entry of a type is its desktop size, the first serves the other devices. The result
 * can be empty for a type that is not shown on a device, which callers test for.
 */
function sizeOf(type: ImageType, device: number) {
  return IMAGE_SIZES[type][device === 1 ? 1 : 0];
}

function drawing(svg: string): Reply {
  return reply(200, svg, { 'Content-Type': 'image/svg+xml', 'Cache-Control': CACHED });
}
