import { Service } from '@angular/core';
import { type Observable, Subject } from 'rxjs';

/** Emits when the search field loses the focus, which closes the phone's keyboard. */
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
