import { Component, type Type, effect, input, signal } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { BehaviorSubject, Subject, firstValueFrom } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import type { ViewType } from '../../core/settings/view-type';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { ViewTypeElement } from '../view-type-element/view-type-element';
import { type ComponentLoader, ViewTypeSwitch } from './view-type-switch';

@Component({ selector: 'qz-test-desktop', template: 'desktop {{ title() }}' })
class Desktop {
  readonly title = input('');
}

@Component({ selector: 'qz-test-mobile', template: 'mobile {{ title() }}' })
class Mobile {
  readonly title = input('');
}

const desktop = vi.fn<ComponentLoader>();
const mobile = vi.fn<ComponentLoader>();
const stop$ = new Subject<void>();

@Component({ selector: 'qz-test-page', template: '<ng-container #dynamicView />' })
class Page extends ViewTypeSwitch {
  readonly title = signal('bets');

  constructor() {
    super();
    this.initViewTypeHandler(desktop, mobile, stop$);
    effect(() => this.getComponentRef()?.setInput('title', this.title()));
  }
}

describe('ViewTypeSwitch', () => {
  let viewType: BehaviorSubject<ViewType | null>;
  let page: ComponentFixture<Page>;

  beforeEach(async () => {
    viewType = new BehaviorSubject<ViewType | null>(null);
    desktop.mockReset().mockResolvedValue(Desktop);
    mobile.mockReset().mockResolvedValue(Mobile);
    TestBed.configureTestingModule({
      providers: [{ provide: ViewTypeService, useValue: { getViewTypeAsObservable: () => viewType } }],
    });
    page = TestBed.createComponent(Page);
    await page.whenStable();
  });

  const shown = async () => {
    await new Promise((resolve) => setTimeout(resolve));
    await page.whenStable();
    return page.nativeElement.textContent.trim();
  };

  it('shows the component of the current view type and passes the inputs on', async () => {
    expect(await shown()).toBe('');
    viewType.next('MOBILE');
    expect(await shown()).toBe('mobile bets');
    expect(desktop).not.toHaveBeenCalled();
    viewType.next('DESKTOP');
    expect(await shown()).toBe('desktop bets');
    page.componentInstance.title.set('odds');
    expect(await shown()).toBe('desktop odds');
  });

  it('ignores a component that loads after the view type has changed again', async () => {
    let arrive!: (component: Type<unknown>) => void;
    desktop.mockReturnValue(new Promise((resolve) => (arrive = resolve)));
    viewType.next('DESKTOP');
    viewType.next('MOBILE');
    expect(await shown()).toBe('mobile bets');
    arrive(Desktop);
    expect(await shown()).toBe('mobile bets');
  });

  it('stops following the view type when `stop$` emits', async () => {
    viewType.next('MOBILE');
    expect(await shown()).toBe('mobile bets');
    stop$.next();
    viewType.next('DESKTOP');
    expect(await shown()).toBe('mobile bets');
  });

  it('retries a component that failed to load', async () => {
    vi.useFakeTimers();
    desktop.mockRejectedValueOnce(new Error('offline'));
    viewType.next('DESKTOP');
    await vi.advanceTimersByTimeAsync(3000);
    page.detectChanges();
    expect(page.nativeElement.textContent).toBe('desktop bets');
    vi.useRealTimers();
  });
});

describe('ViewTypeElement', () => {
  it('is shown only in its view type', async () => {
    const viewType = new BehaviorSubject<ViewType | null>('MOBILE');
    TestBed.configureTestingModule({
      providers: [{ provide: ViewTypeService, useValue: { getViewTypeAsObservable: () => viewType } }],
    });
    const element = TestBed.createComponent(ViewTypeElement);
    element.componentRef.setInput('showForViewType', 'DESKTOP');
    await element.whenStable();
    const isShown = () => firstValueFrom(element.componentInstance.showElement$);
    expect(await isShown()).toBe(false);
    viewType.next('DESKTOP');
    expect(await isShown()).toBe(true);
  });
});
