import { Service } from '@angular/core';
import { Subject } from 'rxjs';

/** Notifies the lists of the home page that the user sees the page again, so that they reload. */
@Service()
export class HomeReloads {
  readonly requested = new Subject<void>();
}
