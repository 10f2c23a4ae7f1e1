import { stepBack } from '../device/step-back';

/**
 * The browser's way back leads to another page, not to one that lies behind a dialog. One that a tap
 * beside it does not close waits for its answer on any page.
 */
addEventListener('popstate', () => {
  const dialogs = document.querySelectorAll<HTMLIonAlertElement | HTMLIonModalElement>(
    'ion-alert, ion-modal',
  );
  for (const dialog of dialogs) if (dialog.backdropDismiss) void dialog.dismiss(undefined, 'backdrop');
});

/** Gives a dialog an entry of its own in the browser's history, so that the way back closes it and nothing else. */
export function ownWayBack(dialog: HTMLIonModalElement): void {
  const close = (event: PopStateEvent) => {
    // Back from a page that was opened after the dialog.
    if (isOwnEntry()) return;
    event.stopImmediatePropagation();
    removeEventListener('popstate', close, { capture: true });
    void dialog.dismiss(undefined, 'backdrop');
  };
  history.pushState({ ...history.state, isDialog: true }, '');
  addEventListener('popstate', close, { capture: true });
  void dialog.onDidDismiss().then(() => {
    if (isOwnEntry()) stepBack();
    else removeEventListener('popstate', close, { capture: true });
  });
}

const isOwnEntry = (): boolean => !!history.state?.isDialog;
