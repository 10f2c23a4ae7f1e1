import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { LazyListSection } from './lazy-list-section';

@Component({
  imports: [LazyListSection],
  template: '<qz-lazy-list-section [height]="100"><ng-template>rows</ng-template></qz-lazy-list-section>',
})
class List {}

it('renders rows only near the viewport, and keeps its height without them and on a hidden page', async () => {
  let notifyObserver!: (changes: readonly object[]) => void;
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      constructor(callback: typeof notifyObserver) {
        notifyObserver = callback;
      }
      observe() {}
      disconnect() {}
    },
  );
  const list = TestBed.createComponent(List);
  await list.whenStable();
  const section: HTMLElement = list.nativeElement.querySelector('qz-lazy-list-section');
  const after = async (isIntersecting: boolean, offsetHeight: number) => {
    Object.defineProperty(section, 'offsetHeight', { value: offsetHeight, configurable: true });
    notifyObserver([{ isIntersecting }]);
    await list.whenStable();
    return [section.textContent.trim(), section.style.height];
  };
  expect(section.style.height).toBe('100px');
  expect(await after(true, 100)).toEqual(['rows', '']);
  expect(await after(false, 0)).toEqual(['rows', '']);
  expect(await after(false, 140)).toEqual(['', '140px']);
});
