/*
 * Turns a name into a URL part with `slug`; both null and undefined give `null`, while an empty
 * name stays a string.
 */
import { Injectable, Pipe, type PipeTransform } from '@angular/core';
import { slug } from './slug';

@Injectable({ providedIn: 'root' })
@Pipe({ name: 'url' })
export class UrlPipe implements PipeTransform {
  transform(name: string): string;
  transform(name: string | null | undefined): string | null;
  transform(name: string | null | undefined): string | null {
    return name == null ? null : slug(name);
  }
}
