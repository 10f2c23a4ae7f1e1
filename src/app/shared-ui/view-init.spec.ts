import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { ViewInit } from './view-init';

const shown = vi.fn();

@Component({ imports: [ViewInit], template: '<p (qzViewInit)="shown()"></p>' })
class Page {
  protected readonly shown = shown;
}

it('emits once after the view is rendered, but not if the view is destroyed first', () => {
  vi.useFakeTimers();
  const fixture = TestBed.createComponent(Page);
  TestBed.createComponent(Page).destroy();
  TestBed.tick();
  const gone = TestBed.createComponent(Page);
  TestBed.tick();
  expect(shown).not.toHaveBeenCalled();
  gone.destroy();
  vi.runAllTimers();
  TestBed.tick();
  vi.runAllTimers();
  vi.useRealTimers();
  expect(shown).toHaveBeenCalledOnce();
  fixture.destroy();
});
