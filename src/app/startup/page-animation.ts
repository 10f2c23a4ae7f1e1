import { iosTransitionAnimation } from '@ionic/core/components';

interface Toolkit {
  readonly Ionic: {
    readonly config: { set(name: 'navAnimation', value: typeof iosTransitionAnimation): void };
  };
}

/** Left alone, the toolkit asks for the movement of its pages when the first is due, and hides that page meanwhile. */
export function bringPageAnimation(): void {
  (window as unknown as Toolkit).Ionic.config.set('navAnimation', iosTransitionAnimation);
}
