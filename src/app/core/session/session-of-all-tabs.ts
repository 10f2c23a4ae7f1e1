import { DOCUMENT, Service, inject } from '@angular/core';
import { filter, map, pairwise } from 'rxjs';
import { UserInfoService } from '../user/user-info-service';
import { AuthService } from './auth-service';
import { AuthStateService } from './auth-state-service';
import { NavigationService } from './navigation-service';
import { Storage } from './storage';

/** Milliseconds to wait until another tab has stored all tokens, which it does one by one. */
const STORING = 100;

/**
 * Logs this tab in and out together with the browser's other tabs. They share one session, whose token may
 * change.
 */
@Service()
export class SessionOfAllTabs {
  private readonly auth = inject(AuthService);
  private readonly authState = inject(AuthStateService);
  private readonly navigation = inject(NavigationService);
  private readonly storage = inject(Storage);
  private readonly users = inject(UserInfoService).iUserInfoData;
  private readonly document = inject(DOCUMENT);

  follow(): void {
    let stored: ReturnType<typeof setTimeout> | undefined;
    const look = () => {
      clearTimeout(stored);
      stored = setTimeout(() => void this.takeOver(), STORING);
    };
    this.storage.onOtherTab(['auth-token', 'rtkn', 'utkn', 'cstamp'], look);
    // A page that was suspended or has only just started may have missed a change.
    this.document.addEventListener('visibilitychange', look);
    look();
    // The current page may show data of the previous user.
    const names = this.users.pipe(map((user) => user?.uuid));
    names
      .pipe(
        pairwise(),
        filter(([former, user]) => !!former && !!user && former !== user),
      )
      .subscribe(() => void this.navigation.goHome('root'));
  }

  private async takeOver(): Promise<void> {
    const wasAuthenticated = this.authState.isAuthenticated();
    await this.auth.followOtherTab();
    if (wasAuthenticated && !this.authState.isAuthenticated()) void this.navigation.goHome('root');
  }
}
