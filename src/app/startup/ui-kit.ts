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

/** What the UI kit provides by itself, but for its dialogs: those come later, through `Modals`. */
export function provideUiKit(): EnvironmentProviders {
  return makeEnvironmentProviders([
    { provide: ConfigToken, useValue: CONFIG },
    provideAppInitializer(() => {
      // Its elements stay hidden until they are hydrated, unless the page says that they never are.
      inject(DOCUMENT).documentElement.classList.add('ion-ce');
      // Dialogs and drawers move by script, which no style sheet can calm.
      const animated = !matchMedia('(prefers-reduced-motion: reduce)').matches;
      initialize({ ...CONFIG, animated });
    }),
  ]);
}
