import { Service, inject } from '@angular/core';
import { AppSettings } from './app-settings';

/**
 * Base addresses of all requests: absolute in the native app, relative in a browser. The relative ones depend on
 * `AppSettings`, so they are valid only after the properties have loaded.
 */
@Service()
export class DomainService {
  vudoAddress = '';
  vudo2MobileAddress = '';
  restApiAddress = '';
  faceAddress = '';
  isPlatformBrowser = true;

  private readonly settings = inject(AppSettings);

  init(
    vudoAddress: string,
    vudo2MobileAddress: string,
    restApiAddress: string,
    faceAddress: string,
    isPlatformBrowser: boolean,
  ): void {
    this.vudoAddress = vudoAddress;
    this.vudo2MobileAddress = vudo2MobileAddress;
    this.restApiAddress = restApiAddress;
    this.faceAddress = faceAddress;
    this.isPlatformBrowser = isPlatformBrowser;
  }

  /** The platform's web application, used by nearly all requests. */
  getAddress(): string {
    return (
      this.nativeAddress(this.vudoAddress) ?? this.getWebAddress(this.settings.properties?.context ?? '')
    );
  }

  /** The REST API for the offer, the translations and the results. */
  getRestApiAddress(): string {
    return (
      this.nativeAddress(this.restApiAddress) ??
      this.getWebAddress(this.settings.properties?.context_vudo2 ?? '')
    );
  }

  /** The mobile site. In the native app, its address ends with "/". */
  getVudo2Address(): string {
    return this.nativeAddress(this.vudo2MobileAddress) ?? this.getLocalAddress();
  }

  getLocalAddress(): string {
    return this.settings.baseUrl ?? '';
  }

  getWebAddress(path: string): string {
    return `${this.getLocalAddress()}/${path}`;
  }

  /** The skin site. An address set in the build is used in a browser, too. */
  getFaceAddress(): string | undefined {
    return this.faceAddress || this.instanceText('vudo2FaceUrl');
  }

  getSpritesAddress(): string | undefined {
    return this.instanceText('spriteUrl');
  }

  private nativeAddress(address: string): string | null {
    return this.isPlatformBrowser || !address ? null : address;
  }

  private instanceText(key: string): string | undefined {
    return this.settings.icParams?.[key] as string | undefined;
  }
}
