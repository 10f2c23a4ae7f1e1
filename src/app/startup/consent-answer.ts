import { Service } from '@angular/core';
import { ReplaySubject } from 'rxjs';

/** Emits when the user has answered the cookie consent. */
@Service()
export class ConsentAnswer extends ReplaySubject<void> {
  constructor() {
    super(1);
  }
}
