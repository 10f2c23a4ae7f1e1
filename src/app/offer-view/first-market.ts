import { ElementRef, Injector, afterNextRender, effect, inject } from '@angular/core';

/** Whoever chooses other markets begins at the first of them, however far the user had scrolled. */
export function startsAtFirstMarket(choice: () => unknown): void {
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const injector = inject(Injector);
  let isFirst = true;
  effect(() => {
    choice();
    if (!isFirst) {
      const read = () => host.querySelector('.head, .line')?.scrollIntoView({ block: 'nearest' });
      afterNextRender({ read }, { injector });
    }
    isFirst = false;
  });
}
