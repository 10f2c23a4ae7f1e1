/** Navigates to the home page. The implementation is provided in `startup/app-config.ts`. */
export abstract class NavigationService {
  abstract goHome(mode: 'back' | 'forward' | 'root'): Promise<boolean>;
}
