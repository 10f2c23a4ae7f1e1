import { ElementRef, Injector, afterNextRender, effect, inject } from '@angular/core';

/** Scrolls back to the first market whenever the user chooses other markets. */
export function scrollToFirstMarketOnChange(choice: () => unknown): void {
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
