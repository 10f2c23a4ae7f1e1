export interface ClientVersion {
  readonly key: 'androidVersion' | 'iosVersion' | 'mobileVersion' | 'desktopVersion';
  readonly value: string;
}

/** Tells the platform which client is calling; the start-up binds it. */
export abstract class VersionInfoService {
  abstract getClientVersion(): ClientVersion;
  abstract getClientPlatform(): string;
}
