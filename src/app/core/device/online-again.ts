import { DOCUMENT, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type Observable, fromEvent } from 'rxjs';

/** The device has its connection back: what failed without it can be asked for again, without a tap. */
export function onlineAgain(): Observable<unknown> {
  return fromEvent(inject(DOCUMENT).defaultView!, 'online').pipe(takeUntilDestroyed());
}
