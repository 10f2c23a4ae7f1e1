import { Service } from '@angular/core';
import { type Observable, Subject } from 'rxjs';

/** Tells whoever has to know when the phone's keyboard gives its room back to the page. */
@Service()
export class SearchBarService {
  private readonly blurs = new Subject<void>();

  blurKeyboard(): void {
    this.blurs.next();
  }

  getKeyboardBlur(): Observable<void> {
    return this.blurs.asObservable();
  }
}
