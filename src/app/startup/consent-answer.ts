import { Service } from '@angular/core';
import { ReplaySubject } from 'rxjs';

/** Signals that the visitor has answered the cookie card. */
@Service()
export class ConsentAnswer extends ReplaySubject<void> {
  constructor() {
    super(1);
  }
}
