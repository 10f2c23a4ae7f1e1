import { DatePipe } from '@angular/common';
import { Component, ElementRef, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { EMPTY, Observable, map, switchMap, timer } from 'rxjs';

/** Shows the device's time with seconds. Stops while it is not visible, for example in a closed menu. */
@Component({
  selector: 'qz-time-clock',
  imports: [DatePipe],
  template: "{{ time() | date: 'H:mm:ss' }}",
})
export class TimeClock {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly isSeen = new Observable<boolean>((subscriber) => {
    const view = new IntersectionObserver((changes) => subscriber.next(changes.at(-1)!.isIntersecting));
    view.observe(this.host);
    return () => view.disconnect();
  });
  protected readonly time = toSignal(
    this.isSeen.pipe(
      switchMap((isSeen) => (isSeen ? timer(0, 1000) : EMPTY)),
      map(() => Date.now()),
    ),
    { initialValue: Date.now() },
  );
}
