import { iosTransitionAnimation } from '@ionic/core/components';

interface IonicWindow {
  readonly Ionic: {
    readonly config: { set(name: 'navAnimation', value: typeof iosTransitionAnimation): void };
  };
}

/**
 * Sets the animation between pages. Otherwise, Ionic loads it when it is first needed, and hides the page until
 * then.
 */
export function setPageAnimation(): void {
  (window as unknown as IonicWindow).Ionic.config.set('navAnimation', iosTransitionAnimation);
}
