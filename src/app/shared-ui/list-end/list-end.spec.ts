import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { ListEnd } from './list-end';

it('emits when the end is in view, and again if it still is after new rows were added', async () => {
  let isInView = false;
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      private readonly notify: (changes: unknown[]) => void;
      constructor(notify: (changes: unknown[]) => void) {
        this.notify = notify;
      }
      observe() {
        this.notify([{ isIntersecting: isInView }]);
      }
      disconnect() {}
    },
  );
  const list = TestBed.createComponent(ListEnd);
  const reached = vi.fn();
  list.componentInstance.reached.subscribe(reached);
  const show = async (rows: number, inView: boolean) => {
    isInView = inView;
    list.componentRef.setInput('rows', rows);
    await list.whenStable();
    return reached.mock.calls.length;
  };
  expect(await show(20, false)).toBe(0);
  expect(await show(5, true)).toBe(1);
  expect(await show(10, true)).toBe(2);
  expect(await show(10, true)).toBe(2);
});
