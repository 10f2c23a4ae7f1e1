import { Service, inject } from '@angular/core';
import { AuthService } from './auth-service';
import { AuthStateService } from './auth-state-service';
import { NavigationService } from './navigation-service';
import { Storage } from './storage';

/** The tokens are stored one after the other. */
const STORING = 100;

/** Logs in and out with the other tabs of this browser: they share one session, whose token may change. */
@Service()
export class SessionOfAllTabs {
  private readonly auth = inject(AuthService);
  private readonly authState = inject(AuthStateService);
  private readonly navigation = inject(NavigationService);
  private readonly storage = inject(Storage);

  follow(): void {
    let stored: ReturnType<typeof setTimeout> | undefined;
    this.storage.onOtherTab(['auth-token', 'rtkn', 'utkn', 'cstamp'], () => {
      clearTimeout(stored);
      stored = setTimeout(() => void this.takeOver(), STORING);
    });
  }

  private async takeOver(): Promise<void> {
    const { authState } = this;
    const wasAuthenticated = authState.isAuthenticated();
    const token = await authState.checkToken();
    const [rtkn, utkn, cstamp] = [
      await authState.checkRtkn(),
      await authState.checkUtkn(),
      await authState.checkCstamp(),
    ];
    if (token === authState.getToken()) return;
    await this.auth.authenticateInternal(token, rtkn, utkn, cstamp);
    if (wasAuthenticated && !token) void this.navigation.goHome('root');
  }
}
