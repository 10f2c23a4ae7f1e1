import { Service } from '@angular/core';
import { Subject } from 'rxjs';

/** Tells the lists of the home page that the user looks at it again, so that they ask anew. */
@Service()
export class HomeVisits {
  readonly again = new Subject<void>();
}
