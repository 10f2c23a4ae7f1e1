import type { Injector } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { showNetworkError } from '../start/network-error-overlay';
import { hasNewRelease } from '../start/new-release';
import { OverlayService } from './overlay-service';

/** For a dialog that did not come. What draws alerts may be the very part that is missing. */
export async function tellMissingDialog(injector: Injector, error: unknown): Promise<void> {
  console.warn('A dialog did not open:', error);
  if (await hasNewRelease()) return location.reload();
  const translate = injector.get(TranslateService);
  try {
    const message = await translate.getAsync('page_not_opened');
    await injector.get(OverlayService).alert({ message });
  } catch {
    showNetworkError(document, translate.getCurrentLang() ?? null, () => location.reload());
  }
}
