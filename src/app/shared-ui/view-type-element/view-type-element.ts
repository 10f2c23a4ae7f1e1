import { Component, inject, input } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { combineLatest, map } from 'rxjs';
import type { ViewType } from '../../core/settings/view-type';
import { ViewTypeService } from '../../core/view-type/view-type-service';

/** Base class for elements that are shown only on phones or only on desktops. Renders nothing itself. */
@Component({ selector: 'qz-view-type', template: '' })
export class ViewTypeElement {
  readonly showForViewType = input<ViewType>();
  readonly viewType$ = inject(ViewTypeService).getViewTypeAsObservable();
  readonly showElement$ = combineLatest([toObservable(this.showForViewType), this.viewType$]).pipe(
    map(([wanted, current]) => wanted === current),
  );
}
