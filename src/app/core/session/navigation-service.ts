/** The go-home navigation that the session needs; the start-up binds it to the router. */
export abstract class NavigationService {
  abstract goHome(mode: 'back' | 'forward' | 'root'): Promise<boolean>;
}
