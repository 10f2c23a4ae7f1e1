import type { ImageType } from './image-types';

export interface ImageRequest {
  readonly imageType: ImageType;
  readonly deviceType: string;
  readonly recommended: boolean;
  readonly ignoreMatches: boolean;
}

export interface ImageEntry {
  readonly [key: string]: unknown;
  readonly iImage: {
    readonly [key: string]: unknown;
    readonly id: number | string;
    /** File extension with the dot, such as ".png". */
    readonly fileType: string;
    readonly orderNumber?: number | null;
    readonly expireDate?: number | null;
    readonly matchId?: number | null;
    readonly externalLink?: string | null;
    readonly target?: string | null;
    readonly active?: boolean;
  };
}

/** The images of one type. */
export interface ImageSet {
  ImageWithTranslations: ImageEntry[];
  readonly Match?: readonly unknown[];
}

export interface RightBanners {
  readonly rightBanner1: ImageSet | null;
  readonly rightBanner2: ImageSet | null;
  readonly rightBanner3: ImageSet | null;
}

export interface LeftBanners {
  readonly leftBanner1: ImageSet | null;
  readonly leftBanner2: ImageSet | null;
  readonly leftBanner3: ImageSet | null;
}
