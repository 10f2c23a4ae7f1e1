import type { ImageEntry, ImageSet } from './image-records';

/** Sorts by order number. Entries without one come last. */
export function sortImages(set: ImageSet): ImageSet {
  const order = ({ iImage }: ImageEntry) => iImage.orderNumber ?? Number.MAX_SAFE_INTEGER;
  set.ImageWithTranslations?.sort((a, b) => order(a) - order(b));
  return set;
}

/** Returns the images that have not expired, sorted. */
export function freshImages(set: ImageSet | null | undefined, now: number): readonly ImageEntry[] {
  const isFresh = ({ iImage }: ImageEntry) => iImage.expireDate == null || iImage.expireDate > now;
  const fresh = set?.ImageWithTranslations?.filter(isFresh) ?? [];
  return sortImages({ ImageWithTranslations: fresh }).ImageWithTranslations;
}
