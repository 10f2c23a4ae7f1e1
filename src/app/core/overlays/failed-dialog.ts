import type { Injector } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { showNetworkError } from '../start/network-error-overlay';
import { hasNewRelease } from '../start/new-release';
import { OverlayService } from './overlay-service';

/**
 * Reports a dialog that failed to load. If the site has a newer release, reloads the page. With `keepsPage`, the
 * user decides when, as a half-filled form may be behind the dialog. If alerts can't be loaded either, shows the
 * error without Ionic.
 */
export async function reportFailedDialog(
  injector: Injector,
  error: unknown,
  { keepsPage = false } = {},
): Promise<void> {
  console.warn('Could not open a dialog:', error);
  const isOld = await hasNewRelease();
  if (isOld && !keepsPage) return location.reload();
  const translate = injector.get(TranslateService);
  try {
    const message = await translate.getAsync(isOld ? 'page_outdated' : 'page_not_opened');
    const buttons = [
      { text: translate.instant('global.cancel'), role: 'cancel' },
      { text: translate.instant('payment.refresh'), handler: () => location.reload() },
    ];
    await injector.get(OverlayService).alert({ message, ...(isOld && { buttons }) });
  } catch {
    showNetworkError(document, translate.getCurrentLang() ?? null, () => location.reload());
  }
}
