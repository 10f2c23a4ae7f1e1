/** Navigates to the home page. Implemented in `startup/` with the router. */
export abstract class NavigationService {
  abstract goHome(mode: 'back' | 'forward' | 'root'): Promise<boolean>;
}
