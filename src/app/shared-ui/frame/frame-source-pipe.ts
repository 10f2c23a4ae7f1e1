import { Pipe, type PipeTransform, inject } from '@angular/core';
import { DomSanitizer, type SafeResourceUrl } from '@angular/platform-browser';
import { isWebAddress } from '../../core/device/address-scheme';

/**
 * Allows a URL from the operator's settings as the source of an iframe. Returns `null` for anything but a web
 * address.
 */
@Pipe({ name: 'frameSource' })
export class FrameSourcePipe implements PipeTransform {
  private readonly sanitizer = inject(DomSanitizer);

  transform(address: string): SafeResourceUrl | null {
    return isWebAddress(address) ? this.sanitizer.bypassSecurityTrustResourceUrl(address) : null;
  }
}
