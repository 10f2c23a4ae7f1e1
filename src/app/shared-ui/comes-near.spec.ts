import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { afterEach, expect, it, vi } from 'vitest';
import { comesNear } from './comes-near';

@Component({
  selector: 'qz-near',
  template: `
    {{ isNear() }}
  `,
})
class Near {
  readonly isNear = comesNear();
}

afterEach(() => vi.unstubAllGlobals());

it('says once that an element has come near, and nothing of one that is gone', async () => {
  let tell: (changes: { target: Element; isIntersecting: boolean }[]) => void;
  const watched = new Set<Element>();
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      constructor(listener: typeof tell) {
        tell = listener;
      }
      observe = (element: Element) => watched.add(element);
      unobserve = (element: Element) => watched.delete(element);
    },
  );
  const [far, near, gone] = [0, 0, 0].map(() => TestBed.createComponent(Near));
  for (const tile of [far!, near!, gone!]) await tile.whenStable();
  expect(watched.size).toBe(3);
  gone!.destroy();
  tell!([
    { target: far!.nativeElement, isIntersecting: false },
    { target: near!.nativeElement, isIntersecting: true },
  ]);
  await vi.waitFor(() => expect(near!.componentInstance.isNear()).toBe(true));
  expect(far!.componentInstance.isNear()).toBe(false);
  expect([...watched]).toEqual([far!.nativeElement]);
});
