import {
  DOCUMENT,
  type EnvironmentProviders,
  inject,
  makeEnvironmentProviders,
  provideAppInitializer,
} from '@angular/core';
import { ConfigToken } from '@ionic/angular/common';
import { initialize } from '@ionic/core/components';

const CONFIG = { mode: 'ios', innerHTMLTemplatesEnabled: true, useSetInputAPI: true } as const;

/** Provides what Ionic needs, except for its dialogs, which are lazy-loaded by `Modals`. */
export function provideUiKit(): EnvironmentProviders {
  return makeEnvironmentProviders([
    { provide: ConfigToken, useValue: CONFIG },
    provideAppInitializer(() => {
      // Ionic hides its elements until they are hydrated, unless the page has this class.
      inject(DOCUMENT).documentElement.classList.add('ion-ce');
      // Dialogs and drawers are animated by script, which CSS can't turn off.
      const animated = !matchMedia('(prefers-reduced-motion: reduce)').matches;
      initialize({ ...CONFIG, animated });
    }),
  ]);
}
