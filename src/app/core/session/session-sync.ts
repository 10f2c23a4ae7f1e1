import { DOCUMENT, Service, inject } from '@angular/core';
import { filter, map, pairwise } from 'rxjs';
import { UserInfoService } from '../user/user-info-service';
import { AuthService } from './auth-service';
import { AuthStateService } from './auth-state-service';
import { NavigationService } from './navigation-service';
import { Storage } from './storage';

/** Milliseconds to wait until another tab has stored all tokens, which it does one by one. */
const STORAGE_DELAY = 100;

/**
 * Logs this tab in and out together with the browser's other tabs. They share one session, whose token may
 * change.
 */
@Service()
export class SessionSync {
  private readonly auth = inject(AuthService);
  private readonly authState = inject(AuthStateService);
  private readonly navigation = inject(NavigationService);
  private readonly storage = inject(Storage);
  private readonly users = inject(UserInfoService).iUserInfoData;
  private readonly document = inject(DOCUMENT);

  init(): void {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const scheduleSync = () => {
      clearTimeout(timer);
      timer = setTimeout(() => void this.sync(), STORAGE_DELAY);
    };
    this.storage.onChangeInOtherTab(['auth-token', 'rtkn', 'utkn', 'cstamp'], scheduleSync);
    // A page that was suspended or has only just started may have missed a change.
    this.document.addEventListener('visibilitychange', scheduleSync);
    scheduleSync();
    // The current page may show data of the previous user.
    const userUuids = this.users.pipe(map((user) => user?.uuid));
    userUuids
      .pipe(
        pairwise(),
        filter(([previous, user]) => !!previous && !!user && previous !== user),
      )
      .subscribe(() => void this.navigation.goHome('root'));
  }

  private async sync(): Promise<void> {
    const wasAuthenticated = this.authState.isAuthenticated();
    await this.auth.switchToStoredSession();
    if (wasAuthenticated && !this.authState.isAuthenticated()) void this.navigation.goHome('root');
  }
}
