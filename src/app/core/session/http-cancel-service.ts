import { Service } from '@angular/core';
import { type Observable, Subject } from 'rxjs';

/** The signal by which a login ends the requests sent with the old session. */
@Service()
export class HttpCancelService {
  private readonly cancel = new Subject<void>();

  cancelPendingRequests(): void {
    this.cancel.next();
  }

  onCancelPendingRequests(): Observable<void> {
    return this.cancel.asObservable();
  }
}
