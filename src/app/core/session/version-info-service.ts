export interface ClientVersion {
  readonly key: 'androidVersion' | 'iosVersion' | 'mobileVersion' | 'desktopVersion';
  readonly value: string;
}

/** Tells the platform which client sends a request. The implementation is provided in `startup/app-config.ts`. */
export abstract class VersionInfoService {
  abstract getClientVersion(): ClientVersion;
  abstract getClientPlatform(): string;
}
