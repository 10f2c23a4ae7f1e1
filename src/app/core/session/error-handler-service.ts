import type { HttpErrorResponse } from '@angular/common/http';
import { Service } from '@angular/core';
import { type Observable, throwError } from 'rxjs';

/** The common error handler of platform reads. */
@Service()
export class ErrorHandlerService {
  handleError(error: HttpErrorResponse): Observable<never> {
    if (error.status === 0) console.error('An error occurred:', error.message);
    else console.error(`INTERNAL SERVER ERROR: Status Code:  ${error.status} Message: ${error.message}`);
    return throwError(() => `Status Code:  ${error.status} ${error.statusText}`);
  }
}
