import { Component, effect, input } from '@angular/core';
import type { Observable } from 'rxjs';
import type { PageLifecycle } from '../../../shared-ui/page-lifecycle';
import { ViewTypeSwitch } from '../../../shared-ui/view-type-switch/view-type-switch';

/** On mobile, starts the identity check. On desktop, passes the user on to their phone. */
@Component({
  selector: 'qz-incode-verification',
  template: '<ng-container #dynamicView />',
})
export class IncodeVerification extends ViewTypeSwitch {
  readonly lifecycle$ = input.required<Observable<PageLifecycle>>();

  constructor() {
    super();
    this.initViewTypeHandler(
      async () => (await import('bundles/registration')).PhoneHandOff,
      async () => (await import('bundles/registration')).IncodeVerificationMobile,
    );
    effect(() => {
      const view = this.getComponentRef();
      if (view && 'lifecycle$' in (view.instance as object)) view.setInput('lifecycle$', this.lifecycle$());
    });
  }
}
