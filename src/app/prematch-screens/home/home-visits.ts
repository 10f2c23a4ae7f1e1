import { Service } from '@angular/core';
import { Subject } from 'rxjs';

/** Notifies the lists of the home page that the user sees the page again, so that they reload. */
@Service()
export class HomeVisits {
  readonly again = new Subject<void>();
}
