import {
  Component,
  type ComponentRef,
  DestroyRef,
  type Type,
  ViewContainerRef,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { NEVER, type Observable, combineLatest, map, of, switchMap, takeUntil } from 'rxjs';
import { loadBundle } from '../../core/start/load-bundle';
import type { ViewType } from '../../core/settings/view-type';
import { ViewTypeElement } from '../view-type-element/view-type-element';

/** Loads the component of a view. Only that of the current view type is called. */
export type ComponentLoader = () => Promise<Type<unknown>>;

/**
 * Base class for pages with separate components for desktop and mobile. Their template contains the anchor
 * `<ng-container #dynamicView />`, and an effect that reads `getComponentRef()` passes the inputs on.
 */
@Component({ selector: 'qz-view-type-switch', template: '' })
export class ViewTypeSwitch extends ViewTypeElement {
  private readonly dynamicView = viewChild('dynamicView', { read: ViewContainerRef });
  private readonly dynamicView$ = toObservable(this.dynamicView);
  private readonly componentRef = signal<ComponentRef<unknown> | null>(null);
  private readonly destroyRef = inject(DestroyRef);

  /**
   * Renders the component of the current view type until `stop$` emits or the page is destroyed. If the view
   * type changes while a component is loading, that component is ignored.
   */
  initViewTypeHandler(
    desktop: ComponentLoader | null,
    mobile: ComponentLoader | null,
    stop$: Observable<unknown> = NEVER,
  ): void {
    const loaders: Record<ViewType, ComponentLoader | null> = { DESKTOP: desktop, MOBILE: mobile };
    combineLatest([this.dynamicView$, this.viewType$])
      .pipe(
        switchMap(([anchor, viewType]) => {
          const load = viewType && loaders[viewType];
          const component: Observable<Type<unknown> | null> = load ? loadBundle(load) : of(null);
          return component.pipe(map((loaded) => ({ anchor, loaded })));
        }),
        takeUntil(stop$),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe(({ anchor, loaded }) => {
        anchor?.clear();
        this.componentRef.set((loaded && anchor?.createComponent(loaded)) ?? null);
      });
  }

  /**
   * Returns the component that is currently shown. Reads a signal, so effects and templates are updated when it
   * changes.
   */
  getComponentRef(): ComponentRef<unknown> | null {
    return this.componentRef();
  }
}
