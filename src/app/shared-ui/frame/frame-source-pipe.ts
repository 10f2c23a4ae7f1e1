import { Pipe, type PipeTransform, inject } from '@angular/core';
import { DomSanitizer, type SafeResourceUrl } from '@angular/platform-browser';
import { isWebAddress } from '../../core/device/address-scheme';

/** Lets a frame show a web page that the operator's settings name, and nothing else. */
@Pipe({ name: 'frameSource' })
export class FrameSourcePipe implements PipeTransform {
  private readonly sanitizer = inject(DomSanitizer);

  transform(address: string): SafeResourceUrl | null {
    return isWebAddress(address) ? this.sanitizer.bypassSecurityTrustResourceUrl(address) : null;
  }
}
